import { resolveStepsTarget } from '@/steps/steps-target';
import { getRangeScores } from '@/store/day-scores';
import { addDays, dateKeyOf, rangeDays, timeZoneOfPhone } from '@/store/days';
import { getActiveGoals } from '@/store/goals';
import { getDailySteps } from '@/store/health-samples';
import { getProfile } from '@/store/profile';
import type { Store } from '@/store/types';
import { hasDoneSteps } from '@/store/workout-evidence';
import { plannedWorkoutOf } from '@/workouts/daily-workout';
import { type ProgressDay, snapshotFromDayScore } from './progress-entry';

const PROGRESS_SYNC_DAYS = 14;

/**
 * The last two weeks, all as of now. Looking at a day for the first time fixes its plan for good, so the goal is read
 * together with it, and the day is the phone's: what the screens know of them may be a moment old.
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
      workoutId: plannedWorkoutOf(ownerId, today, profile),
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
  return scores.map((score) =>
    snapshotFromDayScore(score, {
      timezone,
      steps: steps.get(score.date)?.value,
      // None may also mean that this phone does not know of any.
      workoutsCompleted:
        workouts.filter((one) => one.date === score.date && hasDoneSteps(one)).length || null,
      deviceUpdatedAt: now.toISOString(),
    }),
  );
}
