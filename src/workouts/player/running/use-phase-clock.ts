import { useEffect, useEffectEvent, useState } from 'react';
import type { ExerciseStep } from '@/catalogue';
import type { WorkoutSessionRow } from '@/store/tables/workouts';
import {
  clockReady,
  IDLE_CLOCK,
  nextPhase,
  openClock,
  passedPhase,
  phaseElapsed,
  phaseRunsItself,
  phaseSeconds,
  secondsLeft,
} from '../../engine/phase-clock';
import type { WorkoutPreferences } from '../../engine/workout-preferences';
import { useActiveTime } from './use-active-time';

export type Timed = {
  session: WorkoutSessionRow;
  step: ExerciseStep;
  isFirst: boolean;
  preferences: WorkoutPreferences;
  /** Nothing passes by itself while nobody is led. */
  isRunning: boolean;
  /** Told at every tick from the end of the work on, until the step is another one. */
  onWorkDone(): void;
};

/** Leads through the rest, the countdown and the work of the current step. */
export function usePhaseClock({ session, step, isFirst, preferences, ...play }: Timed) {
  const activeMs = useActiveTime(session);
  const key = `${session.id}:${step.index}`;
  const [kept, setClock] = useState(IDLE_CLOCK);
  const clock = clockReady(kept, key) ? kept : openClock(key, preferences, isFirst, activeMs);
  if (clock !== kept) setClock(clock);

  const passPhase = useEffectEvent((now: number) => {
    const passed = play.isRunning ? passedPhase(clock, step, preferences, now) : null;
    if (!passed) return;
    if (passed === 'complete') play.onWorkDone();
    else setClock(passed);
  });
  useEffect(() => passPhase(activeMs), [activeMs]);

  const seconds = phaseSeconds(clock.phase, step, preferences) ?? 0;
  const elapsedMs = phaseElapsed(clock, activeMs);
  const next = nextPhase(clock.phase, preferences);
  return {
    phase: clock.phase,
    /** Null while the work lasts until the person says so. */
    time: phaseRunsItself(clock.phase, step, preferences)
      ? { left: secondsLeft(seconds, elapsedMs), ratio: Math.min(1, elapsedMs / 1000 / seconds) }
      : null,
    /** Goes on at once from what is not work; null during the work. */
    skip: next === 'advance' ? null : () => setClock({ ...clock, phase: next, base: activeMs }),
  };
}
