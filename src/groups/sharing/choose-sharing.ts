import { getGroupMembers } from '@/api/groups';
import { updateGroupSharing } from '@/api/sharing';
import { changeSharing } from '@/api/sharing-changes';
import { type MemberSharing, NOTHING_SHARED, type SharingVisibility } from '@/api/sharing-schemas';
import { MEMBER_SHARE_KEYS } from '@/store/group-numbers';
import { type GroupDay, mergeWithOtherPhones, saveReportedSummary } from './merge-summaries';
import { groupSharingSummary } from './sharing-summary';

const NEVER_CHOSEN: MemberSharing = { visibility: NOTHING_SHARED, summary: {}, updatedAt: null };

/** Reads from the server what a group may see of the owner. */
export async function readSharing({ groupId, ownerId }: GroupDay): Promise<MemberSharing> {
  const members = await getGroupMembers(groupId);
  return members.find(({ userId }) => userId === ownerId)?.sharing ?? NEVER_CHOSEN;
}

type SharingChoice = { kind: 'saved' | 'refused'; sharing: MemberSharing } | { kind: 'unknown' };

/**
 * Changes what a group may see. Switches that `chosen` does not name stay as they are on the
 * server, where another phone may have changed them. When the response is lost, the server is asked
 * for its state; "unknown" means that this failed as well.
 */
export function chooseSharing(day: GroupDay, chosen: SharingVisibility) {
  const { store, ownerId, groupId, date, timeZone } = day;
  return changeSharing(async (): Promise<SharingChoice> => {
    const current = await readSharing(day);
    const visibility = { ...current.visibility, ...chosen };
    const own = await groupSharingSummary(store, ownerId, date, timeZone, visibility);
    const { summary, reported } = await mergeWithOtherPhones(day, own, current);
    const choice = { visibility, summary };
    const sharing = await updateGroupSharing(groupId, choice, { expectedOwnerId: ownerId })
      .catch(() => readSharing(day))
      .catch(() => null);
    if (!sharing) return { kind: 'unknown' };
    const isSaved = MEMBER_SHARE_KEYS.every(
      (key) => (sharing.visibility[key] ?? false) === (visibility[key] ?? false),
    );
    if (isSaved) await saveReportedSummary(day, reported);
    return { kind: isSaved ? 'saved' : 'refused', sharing };
  });
}
