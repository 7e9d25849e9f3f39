/*
 * Builds one group member as the API sends it, from the profile, the account and the membership
 * row. If sharesOfFriend has shares for the account id, they take the place of those in the row.
 */
import type { Server } from '@server/http';
import { sharesOfFriend } from '@server/rules/friend-days';
import type { z } from 'zod';
import type { groupMembers } from '@/api/group-schemas';
import { findAccount } from './accounts';
import { jpegAddress, visibleProfile } from './display-profiles';
import type { Membership } from './memberships';

/** Version of the consent to sharing photos of meals. */
export const PHOTO_CONSENT = 'meal-photos-2026-09';

type Member = NonNullable<z.input<typeof groupMembers>['members']>[number];

/** A member as the viewer may see them. */
export function describeMember(server: Server, member: Membership, viewerId: string): Member {
  const profile = visibleProfile(server, member.account_id, viewerId);
  const { sharing, meal_photos } = sharesOfFriend(member.account_id, server.now()) ?? member;
  const allows = findAccount(server, member.account_id)?.shows_meal_photos ?? false;
  // Photos need both the account's consent and the meals setting of this group. With consent but
  // meals switched off, consentVersion is still sent, while date is null and photos is empty.
  const visible = allows && (sharing?.visibility.meals ?? false);
  return {
    userId: member.account_id,
    displayName: profile.display_name,
    avatarUrl: profile.thumbnail && jpegAddress(profile.thumbnail),
    role: member.role,
    joinedAt: member.joined_at,
    mealPhotos: {
      visible,
      consentVersion: allows ? PHOTO_CONSENT : null,
      date: (visible && meal_photos?.date) || null,
      photos: (visible && meal_photos?.photos) || [],
    },
    ...(sharing && { sharing }),
  };
}
