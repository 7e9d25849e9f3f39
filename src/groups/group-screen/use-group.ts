import { leagueWeekAnchor } from '@/groups/league/league-week';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { listMyGroups } from '../group-calls';
import { groupDisplayName } from '../group-display';
import { pullLeaderboard } from '../leaderboard-cache';
import { readMembers } from '../members/read-members';
import { useGroupReadRefresh } from '../use-group-read-refresh';

/** One group with its people and its league; null for somebody who is not in it, or no more. */
export function useGroup(groupId: string) {
  const { session, today } = useApp();
  const { ownerId } = session;
  const reading = useAsyncData(
    async () => {
      if (!groupId) return null;
      const [members, leaderboard, groups] = await Promise.all([
        readMembers(groupId),
        pullLeaderboard(groupId, { ownerId }).catch(() => null),
        listMyGroups().catch(() => []),
      ]);
      if (!members) return null;
      const group = groups.find(({ id }) => id === groupId);
      const name = group ? groupDisplayName(group) : he.groups.title;
      return { name, members, leaderboard };
    },
    [groupId],
    [leagueWeekAnchor(today), ...useGroupReadRefresh()],
  );

  /** Asks for everything anew, also for the league, which is otherwise kept a minute. */
  const refresh = () => {
    pullLeaderboard(groupId, { ownerId, force: true }).catch(() => undefined);
    reading.reload();
  };
  return { ...reading, refresh };
}

export type Group = NonNullable<ReturnType<typeof useGroup>['data']>;
