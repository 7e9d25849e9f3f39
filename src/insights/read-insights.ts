import { getSleptNights } from '@/sleep/get-nights';
import { type DayScoreOptions, firstDayOf, getRangeScores } from '@/store/day-scores';
import type { DateKey } from '@/store/days';
import { getDailySteps } from '@/store/health-samples';
import { getLabTrends, type LabTrend } from '@/store/lab-trends';
import type { DayScore } from '@/store/scoring';
import { getSleepRange } from '@/store/sleep-entries';
import type { Store } from '@/store/types';
import { compareInsightPeriods, type InsightComparison } from './compare-periods';
import { type HabitOverview, loadHabitOverview } from './habit-overview';
import { type InsightDay, insightSleepDays, insightStepDays } from './insight-days';
import { type InsightPeriods, insightPeriods, type WindowSize } from './periods';

export type InsightsData = {
  periods: InsightPeriods;
  /** Days of the current period, oldest first, like `weekScores`. */
  stepDays: InsightDay[];
  sleepDays: InsightDay[];
  weekScores: DayScore[];
  stepsComparison: InsightComparison;
  sleepComparison: InsightComparison;
  habits: HabitOverview;
  labTrends: LabTrend[];
};

/** Reads everything on the insights screen, for the last complete days and as many before them. */
export async function readInsights(
  store: Store,
  ownerId: string,
  today: DateKey,
  size: WindowSize,
  scoring: DayScoreOptions,
): Promise<InsightsData> {
  const periods = insightPeriods(today, size);
  const { currentDays, previousDays, previousFrom, to } = periods;
  const allDays = [...previousDays, ...currentDays];
  const reading = getDailySteps(store, ownerId, previousFrom, to, scoring.timeZone);
  const [steps, entries, nights, weekScores, labTrends, habits] = await Promise.all([
    reading,
    getSleepRange(store, ownerId, allDays),
    getSleptNights(store, ownerId, previousFrom, to),
    getRangeScores(store, ownerId, currentDays, { ...scoring, steps: reading }),
    getLabTrends(store, ownerId),
    loadHabitOverview(store, ownerId, currentDays),
  ]);
  const stepDays = insightStepDays(allDays, steps);
  const sleepDays = insightSleepDays(ownerId, allDays, entries, nights);
  // Of the first day, the phone may have counted only the evening: later days would seem better.
  const previousSteps = stepDays.slice(0, size).filter(({ date }) => date !== firstDayOf(scoring));
  return {
    periods,
    stepDays: stepDays.slice(size),
    sleepDays: sleepDays.slice(size),
    weekScores,
    stepsComparison: compareInsightPeriods(stepDays.slice(size), previousSteps),
    sleepComparison: compareInsightPeriods(sleepDays.slice(size), sleepDays.slice(0, size)),
    habits,
    labTrends,
  };
}
