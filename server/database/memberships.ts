/*
 * Reads and writes memberships, which tie an account to a group and hold what the member shares
 * there, so each group has its own settings. A row from requireMembership or listMemberships
 * carries the two ids by which saveSharing and saveMealPhotos find it again.
 */
import { HttpError, type Server } from '@server/http';
import { z } from 'zod';
import {
  memberSharing,
  type SharingSummary,
  type SharingVisibility,
  visibleSummary,
} from '@/api/sharing-schemas';
import { jsonColumn } from './database';

const sharedMealPhotos = z.object({
  date: z.string(),
  photos: z.array(z.object({ mealId: z.string(), thumbnailDataUri: z.string() })),
});
export type SharedMealPhotos = z.output<typeof sharedMealPhotos>;

/**
 * Both JSON columns stay null until the member first shares something; join leaves them out.
 */
const membershipRow = z.object({
  group_id: z.string(),
  account_id: z.string(),
  role: z.string(),
  joined_at: z.string(),
  sharing: jsonColumn(memberSharing).nullable(),
  meal_photos: jsonColumn(sharedMealPhotos).nullable(),
});
export type Membership = z.output<typeof membershipRow>;

/** The same error for an unknown group, so that others cannot find out which groups exist. */
export function requireMembership({ data }: Server, groupId: string, accountId: string) {
  const membership = data.first(
    membershipRow,
    'SELECT * FROM membership WHERE group_id = ? AND account_id = ?',
    groupId,
    accountId,
  );
  if (!membership) throw new HttpError(403, 'not_a_member');
  return membership;
}

export function listMemberships({ data }: Server, groupId: string): Membership[] {
  // The account id settles ties between members who joined at the same moment, which keeps the
  // order stable.
  return data.all(
    membershipRow,
    'SELECT * FROM membership WHERE group_id = ? ORDER BY joined_at, account_id',
    groupId,
  );
}

export function join({ data, now }: Server, groupId: string, accountId: string, role: string) {
  // Group and account form the primary key, so joining twice throws instead of resetting the role
  // or the date.
  data.run(
    'INSERT INTO membership (group_id, account_id, role, joined_at) VALUES (?, ?, ?, ?)',
    groupId,
    accountId,
    role,
    now().toISOString(),
  );
}

/** Saves only the numbers that the member shares, whatever the phone has sent. */
export function saveSharing(
  { data, now }: Server,
  { group_id, account_id }: Membership,
  visibility: SharingVisibility,
  summary: SharingSummary,
) {
  const sharing = {
    visibility,
    summary: visibleSummary(summary, visibility),
    updatedAt: now().toISOString(),
  };
  // Switching meals off erases the stored photos in the same statement, so none are left to
  // reappear when meals are switched on again.
  data.run(
    `UPDATE membership SET sharing = ?, meal_photos = iif(?, meal_photos, NULL)
     WHERE group_id = ? AND account_id = ?`,
    JSON.stringify(sharing),
    Number(visibility.meals),
    group_id,
    account_id,
  );
  return sharing;
}

export function saveMealPhotos(
  { data }: Server,
  { group_id, account_id }: Membership,
  photos: SharedMealPhotos,
): void {
  // Replaces the whole set of photos. Whether meals are shared is not looked at here;
  // describeMember does that on reading.
  data.run(
    'UPDATE membership SET meal_photos = ? WHERE group_id = ? AND account_id = ?',
    JSON.stringify(photos),
    group_id,
    account_id,
  );
}
