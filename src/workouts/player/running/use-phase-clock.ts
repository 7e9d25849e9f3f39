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

export type PhaseClockParams = {
  session: WorkoutSessionRow;
  step: ExerciseStep;
  isFirst: boolean;
  preferences: WorkoutPreferences;
  /** No phase ends by itself while this is false. */
  isRunning: boolean;
  /** Called when the work's time is up, and again at every tick until the step changes. */
  onWorkDone(): void;
};

/** Runs the current step's phases: rest, countdown, work. */
export function usePhaseClock({
  session,
  step,
  isFirst,
  preferences,
  ...params
}: PhaseClockParams) {
  const activeMs = useActiveTime(session);
  const key = `${session.id}:${step.index}`;
  const [stored, setClock] = useState(IDLE_CLOCK);
  const clock = clockReady(stored, key) ? stored : openClock(key, preferences, isFirst, activeMs);
  if (clock !== stored) setClock(clock);

  const endPhase = useEffectEvent((now: number) => {
    const passed = params.isRunning ? passedPhase(clock, step, preferences, now) : null;
    if (!passed) return;
    if (passed === 'complete') params.onWorkDone();
    else setClock(passed);
  });
  useEffect(() => endPhase(activeMs), [activeMs]);

  const seconds = phaseSeconds(clock.phase, step, preferences) ?? 0;
  const elapsedMs = phaseElapsed(clock, activeMs);
  const next = nextPhase(clock.phase, preferences);
  return {
    phase: clock.phase,
    /** Null for work without a time limit. */
    time: phaseRunsItself(clock.phase, step, preferences)
      ? { left: secondsLeft(seconds, elapsedMs), ratio: Math.min(1, elapsedMs / 1000 / seconds) }
      : null,
    /** Null during the work, which can't be skipped here. */
    skipPhase:
      next === 'advance' ? null : () => setClock({ ...clock, phase: next, base: activeMs }),
  };
}
