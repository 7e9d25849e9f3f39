import { getActiveNight } from '@/sleep/active-night/active-night';
import type { Store } from '@/store/types';
import { OPEN_SESSION_STATES } from '@/store/workout-progress';

export type UpdateBlocker = 'sleep' | 'workout';

/** What a restart would interrupt: a night, also one that was never ended, or a workout. */
export async function readUpdateBlocker(
  store: Store,
  ownerId: string,
): Promise<UpdateBlocker | null> {
  const [night, workouts] = await Promise.all([
    getActiveNight(store, ownerId),
    store.count('workout_session', { ownerId, state: ['ready', ...OPEN_SESSION_STATES] }),
  ]);
  if (night) return 'sleep';
  return workouts > 0 ? 'workout' : null;
}
