import { leagueWeekAnchor } from '@/groups/league/league-week';
import { he } from '@/i18n/he';
import { logFailure } from '@/platform/log-failure';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { listGroupMembers, listMyGroups } from '../group-calls';
import { groupDisplayName } from '../group-display';
import { pullLeaderboard } from '../leaderboard-cache';
import { useGroupReadRefresh } from '../use-group-read-refresh';

/** A group with its members and league; null without an id. */
export function useGroup(groupId: string) {
  const { today } = useApp();
  const reading = useAsyncData(
    async () => {
      if (!groupId) return null;
      const [members, leaderboard = null, groups = []] = await Promise.all([
        listGroupMembers(groupId),
        pullLeaderboard(groupId).catch(logFailure('reading the league')),
        listMyGroups().catch(logFailure("reading the group's name")),
      ]);
      const group = groups.find(({ id }) => id === groupId);
      const name = group ? groupDisplayName(group) : he.groups.title;
      return { name, members, leaderboard };
    },
    [groupId],
    { refreshOn: [leagueWeekAnchor(today), ...useGroupReadRefresh()] },
  );

  /** Reloads everything, also the league, which is otherwise cached for a minute. */
  const refreshing = useAction(async () => {
    await pullLeaderboard(groupId, { force: true }).catch(logFailure('refreshing the league'));
    reading.reload();
  });
  const loading = reading.loading || refreshing.running !== null;
  return { ...reading, loading, refresh: refreshing.run };
}

export type Group = NonNullable<ReturnType<typeof useGroup>['data']>;
