import type { AppContextValue } from '@/screen/use-app';
import { getBeverages } from '@/store/beverages';
import { getDayScore, getWeekScores } from '@/store/day-scores';
import { getActiveGoals } from '@/store/goals';
import { type HydrationSummary, summarizeHydration } from '@/store/hydration';
import type { DayScore } from '@/store/scoring';
import type { GoalVersionRow } from '@/store/tables/profile';

export type DayData = {
  dayScore: DayScore;
  /** From Sunday to today. */
  weekScores: DayScore[];
  hydration: Pick<HydrationSummary, 'beveragesMl' | 'duplicatesSkipped'>;
  goals: GoalVersionRow[];
};

/** Reads Today's data from the store. */
export async function readDay(app: AppContextValue): Promise<DayData> {
  const { store, session, profile, today, timeZone, stepsTarget, plannedWorkoutId } = app;
  const { ownerId } = session;
  const now = new Date();
  const options = { profile, stepsTarget, workoutId: plannedWorkoutId, timeZone, now };
  const [weekScores, drinks, goals] = await Promise.all([
    getWeekScores(store, ownerId, today, options),
    // Not getHydration, which would also read all meals for the water in food.
    getBeverages(store, ownerId, today),
    getActiveGoals(store, ownerId),
  ]);
  // The week contains today, unless the phone's clock was just set back.
  const dayScore =
    weekScores.find(({ date }) => date === today) ??
    (await getDayScore(store, ownerId, today, options));
  return { dayScore, weekScores, hydration: summarizeHydration(drinks), goals };
}
