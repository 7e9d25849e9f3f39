import { useEffect, useState } from 'react';
import type { WorkoutSessionRow } from '@/store/tables/workouts';
import { workoutElapsedAt } from '@/store/workout-progress';

const TICK_MS = 500;

/** The session's elapsed time in ms without its pauses, updated while it runs. */
export function useActiveTime(session: WorkoutSessionRow): number {
  const [activeMs, setActiveMs] = useState(() => workoutElapsedAt(session, Date.now()));
  useEffect(() => {
    const update = () => setActiveMs(workoutElapsedAt(session, Date.now()));
    update();
    if (session.state !== 'active') return;
    const ticking = setInterval(update, TICK_MS);
    return () => clearInterval(ticking);
  }, [session]);
  return activeMs;
}
