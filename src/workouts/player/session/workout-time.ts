import { monotonicTime } from '@/platform/monotonic-time';
import type { WorkoutSessionRow } from '@/store/tables/workouts';

/** How far the phone's clock was ahead of the steady time when the running session was resumed. */
let anchor = { resumedAt: '', offset: 0 };

/**
 * The current time in ms for a workout session. While the session runs, it is unaffected by changes
 * of the phone's clock; during a pause it is the phone's clock.
 */
export function workoutTime({ lastResumedAt }: Pick<WorkoutSessionRow, 'lastResumedAt'>): number {
  if (!lastResumedAt) return Date.now();
  if (anchor.resumedAt !== lastResumedAt) {
    anchor = { resumedAt: lastResumedAt, offset: Date.now() - monotonicTime() };
  }
  return Math.round(monotonicTime() + anchor.offset);
}
