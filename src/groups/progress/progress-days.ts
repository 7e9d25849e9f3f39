import { resolveStepsTarget } from '@/steps/steps-target';
import { getRangeScores } from '@/store/day-scores';
import { addDays, dateKeyOf, rangeDays, timeZoneOfPhone } from '@/store/days';
import { getActiveGoals } from '@/store/goals';
import { getDailySteps } from '@/store/health-samples';
import { getProfile } from '@/store/profile';
import type { Store } from '@/store/types';
import { plannedWorkoutOf } from '@/workouts/daily-workout';
import { type ProgressDay, snapshotFromDayScore } from './progress-entry';

const PROGRESS_SYNC_DAYS = 14;

/**
 * The last two weeks for the league. Reads profile, goals and time zone anew instead of taking them
 * from the application state: scoring a day for the first time fixes its plan for good.
 */
export async function buildProgressDays(
  store: Store,
  ownerId: string,
  now: Date,
): Promise<ProgressDay[]> {
  const [profile, goals] = await Promise.all([
    getProfile(store, ownerId),
    getActiveGoals(store, ownerId),
  ]);
  const timezone = timeZoneOfPhone();
  const today = dateKeyOf(now, timezone);
  const first = addDays(today, 1 - PROGRESS_SYNC_DAYS);
  const reading = getDailySteps(store, ownerId, first, today, timezone);
  const [scores, steps, workouts] = await Promise.all([
    getRangeScores(store, ownerId, rangeDays(first, today), {
      profile,
      stepsTarget: resolveStepsTarget(goals).value,
      workoutId: plannedWorkoutOf(ownerId, today),
      timeZone: timezone,
      now,
      steps: reading,
    }),
    reading,
    store.all('workout_session', {
      where: { ownerId, state: 'completed' },
      between: { column: 'date', from: first, to: today },
      columns: ['date', 'completedUnits'],
    }),
  ]);
  const done = workouts.filter(({ completedUnits }) => completedUnits > 0);
  return scores.map((score) =>
    snapshotFromDayScore(score, {
      timezone,
      steps: steps.get(score.date)?.value,
      // Unknown instead of 0: the workouts may have been recorded on another phone.
      workoutsCompleted: done.filter(({ date }) => date === score.date).length || null,
      deviceUpdatedAt: now.toISOString(),
    }),
  );
}
