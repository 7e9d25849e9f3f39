import type { Motion } from '../motion';
import { bandMotions } from './bands';
import { chairMotions } from './chair';
import { stockMotions } from './stock-motions';
import { taiChiMotions } from './tai-chi';

const stockEntries = Object.entries(stockMotions).flatMap(([exerciseId, motions]) =>
  motions.map((motion, stepIndex): [string, Motion] => [`${exerciseId}#${stepIndex}`, motion]),
);

/** The instructor's motion for each workout step, by "<workout id>#<step index>". */
export const EXERCISE_MOTIONS: Readonly<Record<string, Motion>> = {
  ...chairMotions,
  ...taiChiMotions,
  ...bandMotions,
  ...Object.fromEntries(stockEntries),
};

export function motionFor(exerciseId: string, stepIndex: number): Motion | null {
  return EXERCISE_MOTIONS[`${exerciseId}#${stepIndex}`] ?? null;
}
