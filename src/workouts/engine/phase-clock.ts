import type { ExerciseStep } from '@/catalogue';
import type { WorkoutPreferences } from './workout-preferences';

/** The phases of a step, in their order. Rest and countdown are optional. */
type WorkoutPhase = 'rest' | 'countdown' | 'work';

/** The current phase, measured in the session's active time, which stands still during a pause. */
type PhaseClock = {
  /** Session id and step index; empty before the first step. */
  key: string;
  phase: WorkoutPhase;
  /** The session's active time in ms at which the phase began. */
  base: number;
};

export const IDLE_CLOCK: PhaseClock = { key: '', phase: 'work', base: 0 };

type Step = Pick<ExerciseStep, 'seconds'>;

/** Null for work without a time limit, such as a number of repetitions. */
export function phaseSeconds(
  phase: WorkoutPhase,
  step: Step,
  preferences: WorkoutPreferences,
): number | null {
  if (phase === 'rest') return preferences.restSeconds;
  if (phase === 'countdown') return preferences.countdownSeconds;
  return step.seconds || null;
}

/** Whether the phase has a time limit. */
export function phaseRunsItself(
  phase: WorkoutPhase,
  step: Step,
  preferences: WorkoutPreferences,
): boolean {
  return Boolean(phaseSeconds(phase, step, preferences));
}

/** "advance" means that the step is done. */
export function nextPhase(
  phase: WorkoutPhase,
  { countdownSeconds }: Pick<WorkoutPreferences, 'countdownSeconds'>,
): WorkoutPhase | 'advance' {
  if (phase === 'work') return 'advance';
  return phase === 'rest' && countdownSeconds > 0 ? 'countdown' : 'work';
}

/** The first step has no rest before it. */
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

/** Whether the clock belongs to the step with this key. */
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
 * What follows if the phase's time is up, or else null. Rest and countdown always lead to the next
 * phase; the step is only completed with the `autoAdvance` preference.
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
