import type { Leaderboard } from '@/api/group-schemas';
import { leagueWeekAnchor } from '@/groups/league/league-week';
import { formatDateRange } from '@/i18n/format';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { getWeekScores } from '@/store/day-scores';
import { endOfWeek, startOfWeek } from '@/store/days';
import { averageScore, type DayScore } from '@/store/scoring';
import { myLeaderboardRow } from '../group-display';

/**
 * What the league says of this person. While they are not ranked, what this phone has scored counts
 * as well, unless another one has told the league of more days.
 */
export function myAverage(
  leaderboard: Leaderboard | null,
  ownerId: string,
  days: readonly DayScore[],
): number | null {
  const row = myLeaderboardRow(leaderboard?.rows ?? [], ownerId);
  const own = averageScore(days);
  const isKnownBetter = row?.eligible || (row?.validDays ?? 0) > own.scoredDays;
  return (isKnownBetter ? row?.average : null) ?? own.average;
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
