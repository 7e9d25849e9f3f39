import { MOST_STEPS, MOST_WORKOUTS, type ProgressEntry } from '@/api/progress-schemas';
import { resolveStepsTarget } from '@/steps/steps-target';
import { getRangeScores } from '@/store/day-scores';
import { addDays, dateKeyOf, rangeDays, timeZoneOfPhone } from '@/store/days';
import { getActiveGoals } from '@/store/goals';
import { getDailySteps } from '@/store/health-samples';
import { getProfile } from '@/store/profile';
import { type DayScore, SCORING_RULESET_VERSION } from '@/store/scoring';
import type { Store } from '@/store/types';
import { hasDoneSteps } from '@/store/workout-evidence';
import { plannedWorkoutOf } from '@/workouts/daily-workout';

const PROGRESS_SYNC_DAYS = 14;

/** A day for the league, before it is sent. */
type ProgressDay = Omit<ProgressEntry, 'deviceUpdatedAt'>;

type Measured = { steps: number | undefined; workouts: number; timezone: string };

const within = (most: number, count: number) => Math.min(most, Math.max(0, Math.round(count)));

function progressDayOf(day: DayScore, { steps, workouts, timezone }: Measured): ProgressDay {
  return {
    date: day.date,
    timezone,
    steps: steps === undefined ? null : within(MOST_STEPS, steps),
    activeMinutes: null,
    // None may also mean that this phone does not know of any.
    workoutsCompleted: workouts === 0 ? null : within(MOST_WORKOUTS, workouts),
    score: day.state === 'scored' ? day.score : null,
    state: day.state,
    streakDay: day.persistenceDay,
    engineVersion: SCORING_RULESET_VERSION,
  };
}

/**
 * The last two weeks. Looking at a day for the first time fixes its plan for good, so the goal is read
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
    progressDayOf(score, {
      steps: steps.get(score.date)?.value,
      workouts: workouts.filter((one) => one.date === score.date && hasDoneSteps(one)).length,
      timezone,
    }),
  );
}
