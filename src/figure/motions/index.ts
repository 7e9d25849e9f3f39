import type { Motion } from '../motion';
import { bandSteps } from './band-steps';
import { chairSteps } from './chair-steps';
import { taiChiSteps } from './tai-chi-steps';

const entries = Object.entries({ ...chairSteps, ...taiChiSteps, ...bandSteps }).flatMap(
  ([exerciseId, motions]) =>
    motions.map((motion, stepIndex): [string, Motion] => [`${exerciseId}#${stepIndex}`, motion]),
);

/** What the instructor does, by "<workout id>#<step index>". */
export const EXERCISE_MOTIONS: Readonly<Record<string, Motion>> = Object.fromEntries(entries);

export function motionFor(exerciseId: string, stepIndex: number): Motion | null {
  return EXERCISE_MOTIONS[`${exerciseId}#${stepIndex}`] ?? null;
}
