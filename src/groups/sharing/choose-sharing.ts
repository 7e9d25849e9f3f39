import { getGroupMembers } from '@/api/groups';
import { updateGroupSharing } from '@/api/sharing';
import { changeSharing } from '@/api/sharing-changes';
import { type MemberSharing, NOTHING_SHARED, type SharingVisibility } from '@/api/sharing-schemas';
import { MEMBER_SHARE_KEYS } from '@/store/group-numbers';
import { type GroupDay, rememberSaid, withOtherPhones } from './several-phones';
import { groupSharingSummary } from './sharing-summary';

const NEVER_CHOSEN: MemberSharing = { visibility: NOTHING_SHARED, summary: {}, updatedAt: null };

/** What the server has of the owner's choice for a group. */
export async function readSharing({ groupId, ownerId }: GroupDay): Promise<MemberSharing> {
  const members = await getGroupMembers(groupId);
  return members.find(({ userId }) => userId === ownerId)?.sharing ?? NEVER_CHOSEN;
}

type SharingChoice = { kind: 'saved' | 'refused'; sharing: MemberSharing } | { kind: 'unknown' };

/**
 * Decides what a group may see. Whatever the choice does not name stays as the server has it: another
 * phone may have hidden it since this one last looked. An answer that got lost says nothing of the
 * choice: the server is asked what it has, and only when it stays silent nobody knows.
 */
export function chooseSharing(day: GroupDay, chosen: SharingVisibility) {
  const { store, ownerId, groupId, date, timeZone } = day;
  return changeSharing(async (): Promise<SharingChoice> => {
    const shown = await readSharing(day);
    const visibility = { ...shown.visibility, ...chosen };
    const own = await groupSharingSummary(store, ownerId, date, timeZone, visibility);
    const { summary, said } = await withOtherPhones(day, own, shown);
    const choice = { visibility, summary };
    const sharing = await updateGroupSharing(groupId, choice, { expectedOwnerId: ownerId })
      .catch(() => readSharing(day))
      .catch(() => null);
    if (!sharing) return { kind: 'unknown' };
    const isSaved = MEMBER_SHARE_KEYS.every(
      (key) => (sharing.visibility[key] ?? false) === (visibility[key] ?? false),
    );
    if (isSaved) await rememberSaid(day, said);
    return { kind: isSaved ? 'saved' : 'refused', sharing };
  });
}
