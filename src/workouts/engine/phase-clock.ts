import type { ExerciseStep } from '@/catalogue';
import type { WorkoutPreferences } from './workout-preferences';

/** A step begins with a rest after the one before it, with a countdown, or at once with the work. */
type WorkoutPhase = 'rest' | 'countdown' | 'work';

/**
 * Where a step stands. It is measured in the session's active time, which does not pass during a
 * pause: so neither does the phase.
 */
type PhaseClock = {
  /** Names the session and its step; empty before the first. */
  key: string;
  phase: WorkoutPhase;
  /** The active time at which the phase began, in milliseconds. */
  base: number;
};

export const IDLE_CLOCK: PhaseClock = { key: '', phase: 'work', base: 0 };

type Step = Pick<ExerciseStep, 'seconds'>;

/** Null for work that lasts until the person says so. */
export function phaseSeconds(
  phase: WorkoutPhase,
  step: Step,
  preferences: WorkoutPreferences,
): number | null {
  if (phase === 'rest') return preferences.restSeconds;
  if (phase === 'countdown') return preferences.countdownSeconds;
  return step.seconds || null;
}

/** Whether the phase is measured in time, so that there are seconds to show. */
export function phaseRunsItself(
  phase: WorkoutPhase,
  step: Step,
  preferences: WorkoutPreferences,
): boolean {
  return Boolean(phaseSeconds(phase, step, preferences));
}

/** After the work comes the next step: "advance". */
export function nextPhase(
  phase: WorkoutPhase,
  { countdownSeconds }: Pick<WorkoutPreferences, 'countdownSeconds'>,
): WorkoutPhase | 'advance' {
  if (phase === 'work') return 'advance';
  return phase === 'rest' && countdownSeconds > 0 ? 'countdown' : 'work';
}

/** Nobody needs a rest before the first step. */
export function openingPhase(preferences: WorkoutPreferences, isFirst: boolean): WorkoutPhase {
  if (!isFirst && preferences.restSeconds > 0) return 'rest';
  return preferences.countdownSeconds > 0 ? 'countdown' : 'work';
}

export function openClock(
  key: string,
  preferences: WorkoutPreferences,
  isFirst: boolean,
  base: number,
): PhaseClock {
  return { key, phase: openingPhase(preferences, isFirst), base };
}

/** The clock of another step says nothing about this one. */
export function clockReady(clock: PhaseClock, key: string): boolean {
  return key !== '' && clock.key === key;
}

export function phaseElapsed(clock: PhaseClock, activeMs: number): number {
  return Math.max(0, activeMs - clock.base);
}

export function secondsLeft(seconds: number, elapsedMs: number): number {
  return Math.max(0, Math.ceil(seconds - elapsedMs / 1000));
}

function phaseDone(seconds: number, elapsedMs: number): boolean {
  return elapsedMs >= seconds * 1000;
}

/**
 * What a look at the clock brings. All phases lead to the next by themselves; the step is only
 * completed for people who want it to be, and otherwise waits for them. Null while nothing is over.
 */
export function passedPhase(
  clock: PhaseClock,
  step: Step,
  preferences: WorkoutPreferences,
  activeMs: number,
): PhaseClock | 'complete' | null {
  const seconds = phaseSeconds(clock.phase, step, preferences);
  if (!seconds || !phaseDone(seconds, phaseElapsed(clock, activeMs))) return null;
  const next = nextPhase(clock.phase, preferences);
  if (next === 'advance') return preferences.autoAdvance ? 'complete' : null;
  return { ...clock, phase: next, base: activeMs };
}
