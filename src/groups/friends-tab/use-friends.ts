import type { GroupRecord, Leaderboard, MemberRecord } from '@/api/group-schemas';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { listGroupMembers, listMyGroups } from '../group-calls';
import { pullLeaderboard } from '../leaderboard-cache';
import { useGroupReadRefresh } from '../use-group-read-refresh';

export type ShownGroup = {
  group: GroupRecord;
  /** Null when they could not be read: nobody is shown as they were before. */
  members: MemberRecord[] | null;
  leaderboard: Leaderboard | null;
};

const unlessItFails = <Data>(reading: Promise<Data>) => reading.catch(() => null);

/** The person's groups and what the chosen one shows; the first one when none was chosen. */
export function useFriends(selectedId: string | null) {
  const { ownerId } = useApp().session;
  return useAsyncData(
    async () => {
      const groups = await listMyGroups();
      const group = groups.find(({ id }) => id === selectedId) ?? groups[0];
      if (!group) return { groups, shown: null };
      const [members, leaderboard] = await Promise.all([
        unlessItFails(listGroupMembers(group.id)),
        unlessItFails(pullLeaderboard(group.id, { ownerId })),
      ]);
      const shown: ShownGroup = { group, members, leaderboard };
      return { groups, shown };
    },
    [],
    [selectedId, ...useGroupReadRefresh()],
  );
}
