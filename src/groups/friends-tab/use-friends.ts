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

/** Loads the owner's groups, and the members and league of the selected, or else the first one. */
export function useFriends(selectedId: string | null) {
  const { ownerId } = useApp().session;
  return useAsyncData(
    async (): Promise<FriendsTabData> => {
      const groups = await listMyGroups();
      const group = groups.find(({ id }) => id === selectedId) ?? groups[0];
      if (!group) return { groups, shown: null };
      const [members, leaderboard] = await Promise.all([
        listGroupMembers(group.id).catch(() => null),
        pullLeaderboard(group.id, { ownerId }).catch(logFailure('reading the league')),
      ]);
      return { groups, shown: { group, members, leaderboard: leaderboard ?? null } };
    },
    [],
    [selectedId, ...useGroupReadRefresh()],
  );
}
