import { leagueWeekAnchor } from '@/groups/league/league-week';
import { he } from '@/i18n/he';
import { logFailure } from '@/platform/log-failure';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { listMyGroups } from '../group-calls';
import { groupDisplayName } from '../group-display';
import { pullLeaderboard } from '../leaderboard-cache';
import { readMembers } from '../members/read-members';
import { useGroupReadRefresh } from '../use-group-read-refresh';

/** A group with its members and league; null when the owner is not, or no longer, a member. */
export function useGroup(groupId: string) {
  const { session, today } = useApp();
  const { ownerId } = session;
  const reading = useAsyncData(
    async () => {
      if (!groupId) return null;
      const [members, leaderboard = null, groups = []] = await Promise.all([
        readMembers(groupId),
        pullLeaderboard(groupId, { ownerId }).catch(logFailure('reading the league')),
        listMyGroups().catch(logFailure("reading the group's name")),
      ]);
      if (!members) return null;
      const group = groups.find(({ id }) => id === groupId);
      const name = group ? groupDisplayName(group) : he.groups.title;
      return { name, members, leaderboard };
    },
    [groupId],
    [leagueWeekAnchor(today), ...useGroupReadRefresh()],
  );

  /** Reloads everything, also the league, which is otherwise cached for a minute. */
  const refresh = () => {
    pullLeaderboard(groupId, { ownerId, force: true }).catch(logFailure('refreshing the league'));
    reading.reload();
  };
  return { ...reading, refresh };
}

export type Group = NonNullable<ReturnType<typeof useGroup>['data']>;
