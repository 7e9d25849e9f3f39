import type { Motion } from '../motion';
import { bandSteps } from './band-steps';
import { chairSteps } from './chair-steps';
import { taiChiSteps } from './tai-chi-steps';

/** What the instructor does in each workout, step by step. */
export const EXERCISE_MOTIONS: Readonly<Record<string, readonly Motion[]>> = {
  ...chairSteps,
  ...taiChiSteps,
  ...bandSteps,
};

/** Null where nobody shows it. */
export function motionFor(exerciseId: string, stepIndex: number): Motion | null {
  return EXERCISE_MOTIONS[exerciseId]?.[stepIndex] ?? null;
}
