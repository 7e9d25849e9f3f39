import type { Leaderboard } from '@/api/group-schemas';
import { leagueWeekAnchor } from '@/groups/league/league-week';
import { formatDateRange } from '@/i18n/format';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { getWeekScores } from '@/store/day-scores';
import { endOfWeek, startOfWeek } from '@/store/days';
import { averageScore, type DayScore } from '@/store/scoring';
import { myLeaderboardRow } from '../group-display';

/** The owner's average of the week: the league's once they are eligible, else this phone's. */
export function myAverage(
  leaderboard: Leaderboard | null,
  ownerId: string,
  days: readonly DayScore[],
): number | null {
  const row = myLeaderboardRow(leaderboard?.rows ?? [], ownerId);
  return (row?.eligible ? row.average : null) ?? averageScore(days).average;
}

/** The scores of the league's week, calculated on this phone. */
export function useLeagueWeek() {
  const app = useApp();
  const { store, session, profile, today, timeZone, version, stepsTarget, plannedWorkoutId } = app;
  const anchor = leagueWeekAnchor(today);
  const { data, loading } = useAsyncData(
    () =>
      getWeekScores(store, session.ownerId, anchor, {
        ...{ profile, stepsTarget, workoutId: plannedWorkoutId, timeZone, now: new Date() },
      }),
    [anchor],
    { refreshOn: [today, version, stepsTarget, plannedWorkoutId] },
  );
  const week = formatDateRange(startOfWeek(anchor), endOfWeek(anchor));
  return { days: data ?? [], loading, week };
}
