import { monotonicTime } from '@/platform/monotonic-time';
import type { WorkoutSessionRow } from '@/store/tables/workouts';

type Running = Pick<WorkoutSessionRow, 'lastResumedAt'>;

/** When the running workout went on, and how far the phone's clock was from the steady time then. */
let known = { resumedAt: '', distance: 0 };

/**
 * The time by which a workout runs, in ms: the phone's own, as it would be had nobody changed the
 * clock since the workout went on. During a pause it is the phone's own.
 */
export function workoutTime({ lastResumedAt }: Running): number {
  if (!lastResumedAt) return Date.now();
  if (known.resumedAt !== lastResumedAt) {
    known = { resumedAt: lastResumedAt, distance: Date.now() - monotonicTime() };
  }
  return Math.round(monotonicTime() + known.distance);
}
