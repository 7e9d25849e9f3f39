import { useEffect, useState } from 'react';
import type { WorkoutSessionRow } from '@/store/tables/workouts';
import { workoutElapsedAt } from '@/store/workout-progress';
import { workoutTime } from '../session/workout-time';

const TICK_MS = 500;

/** For how long somebody has moved in this workout, in ms. It stands still during a pause. */
export function useActiveTime(session: WorkoutSessionRow): number {
  const [activeMs, setActiveMs] = useState(() => workoutElapsedAt(session, workoutTime(session)));
  useEffect(() => {
    const update = () => setActiveMs(workoutElapsedAt(session, workoutTime(session)));
    update();
    if (session.state !== 'active') return;
    const ticking = setInterval(update, TICK_MS);
    return () => clearInterval(ticking);
  }, [session]);
  return activeMs;
}
