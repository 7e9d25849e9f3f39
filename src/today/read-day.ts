import type { AppContextValue } from '@/screen/use-app';
import { getBeverages } from '@/store/beverages';
import { getDayScore, getWeekScores } from '@/store/day-scores';
import { getActiveGoals } from '@/store/goals';
import { type HydrationSummary, summarizeHydration } from '@/store/hydration';
import type { DayScore } from '@/store/scoring';
import type { GoalVersionRow } from '@/store/tables/profile';

export type DayData = {
  dayScore: DayScore;
  /** From Sunday until today. */
  weekScores: DayScore[];
  hydration: Pick<HydrationSummary, 'beveragesMl' | 'duplicatesSkipped'>;
  goals: GoalVersionRow[];
};

/** What the record tells about the day. */
export async function readDay(app: AppContextValue): Promise<DayData> {
  const { store, session, profile, today, timeZone, stepsTarget, plannedWorkoutId } = app;
  const { ownerId } = session;
  const now = new Date();
  const options = { profile, stepsTarget, workoutId: plannedWorkoutId, timeZone, now };
  const [weekScores, drinks, goals] = await Promise.all([
    getWeekScores(store, ownerId, today, options),
    // Without the water in food, for which every meal would be read first.
    getBeverages(store, ownerId, today),
    getActiveGoals(store, ownerId),
  ]);
  // The week lacks today only when the phone's clock has just been set back.
  const dayScore =
    weekScores.find(({ date }) => date === today) ??
    (await getDayScore(store, ownerId, today, options));
  return { dayScore, weekScores, hydration: summarizeHydration(drinks), goals };
}
