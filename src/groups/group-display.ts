import type { GroupRecord, LeaderboardRow, MemberRecord } from '@/api/group-schemas';
import { he } from '@/i18n/he';
import { mean } from '@/store/mean';
import { round2 } from '@/store/scoring';
import { groupInviteLink } from './invite-links';

export function memberDisplayName({ displayName }: Pick<MemberRecord, 'displayName'>): string {
  return displayName?.trim() || he.groups.anonymousMember;
}

export function groupDisplayName({ name }: Pick<GroupRecord, 'name'>): string {
  return name?.trim() || he.groups.title;
}

/** Managers may create invites. */
export function isGroupManager({ role }: { role: string | null }): boolean {
  return role === 'owner' || role === 'admin';
}

/** Mean of the eligible members' averages; null while there are none. */
export function groupAverage(rows: readonly LeaderboardRow[]): number | null {
  const averages = rows.flatMap(({ eligible, average }) =>
    eligible && average !== null ? [average] : [],
  );
  const average = mean(averages);
  return average === null ? null : round2(average);
}

export function myLeaderboardRow(
  rows: readonly LeaderboardRow[],
  userId: string | null | undefined,
): LeaderboardRow | null {
  return (userId && rows.find((row) => row.userId === userId)) || null;
}

/** The message that is shared with an invite. Throws when the code does not fit into a link. */
export function inviteShareMessage(code: string): string {
  const { shareLead, shareTail } = he.groups;
  return `${shareLead}\n${groupInviteLink(code)}\n\n${shareTail}`;
}
