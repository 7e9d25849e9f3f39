import type { Leaderboard } from '@/api/group-schemas';
import { leagueWeekAnchor } from '@/groups/league/league-week';
import { formatDateRange } from '@/i18n/format';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { getWeekScores } from '@/store/day-scores';
import { endOfWeek, startOfWeek } from '@/store/days';
import { averageScore, type DayScore } from '@/store/scoring';
import { myLeaderboardRow } from '../group-display';

/** What the league says of this person, or what their own record says while it says nothing. */
export function myAverage(
  leaderboard: Leaderboard | null,
  ownerId: string,
  days: readonly DayScore[],
): number | null {
  const row = myLeaderboardRow(leaderboard?.rows ?? [], ownerId);
  if (row?.eligible && row.average !== null) return row.average;
  return averageScore(days).average;
}

/** The days of the league's week as this phone scores them. */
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
    [today, version, stepsTarget, plannedWorkoutId],
  );
  const week = formatDateRange(startOfWeek(anchor), endOfWeek(anchor));
  return { days: data ?? [], loading, week };
}
