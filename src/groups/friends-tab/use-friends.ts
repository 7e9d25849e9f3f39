import { useEffect } from 'react';
import type { GroupRecord, Leaderboard, MemberRecord } from '@/api/group-schemas';
import { logFailure } from '@/platform/log-failure';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { listGroupMembers, listMyGroups } from '../group-calls';
import { pullLeaderboard } from '../leaderboard-cache';
import { useGroupReadRefresh } from '../use-group-read-refresh';

export type ShownGroup = {
  group: GroupRecord;
  /** Null when they could not be read: outdated members are not shown. */
  members: MemberRecord[] | null;
  leaderboard: Leaderboard | null;
};

export type FriendsTabData = { groups: GroupRecord[]; shown: ShownGroup | null };

async function readDetails(groupId: string) {
  const [members, leaderboard] = await Promise.all([
    listGroupMembers(groupId).catch(() => null),
    pullLeaderboard(groupId).catch(logFailure('reading the league')),
  ]);
  return { members, leaderboard: leaderboard ?? null };
}

/** Loads the owner's groups, and the members and league of the selected, or else the first one. */
export function useFriends(selectedId: string | null) {
  const { groupId } = useApp().session;
  const reading = useAsyncData(
    async (): Promise<FriendsTabData> => {
      // Mostly known before the list of groups is there, so that both are read at the same time.
      const expectedId = selectedId ?? groupId;
      const expected = expectedId ? readDetails(expectedId) : null;
      const groups = await listMyGroups();
      const group = groups.find(({ id }) => id === selectedId) ?? groups[0];
      if (!group) return { groups, shown: null };
      const details = group.id === expectedId ? expected : null;
      return { groups, shown: { group, ...(await (details ?? readDetails(group.id))) } };
    },
    [],
    { refreshOn: [selectedId, ...useGroupReadRefresh()] },
  );
  const { data, reload } = reading;
  // The response to joining the first group may have been lost.
  const lacksFirst = groupId !== '' && data?.groups.length === 0;
  useEffect(() => {
    if (lacksFirst) reload();
  }, [lacksFirst, reload]);
  return reading;
}
