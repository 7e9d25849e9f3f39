import { conditioningWorkout } from '@/i18n/he/conditioning-workout';
import { bandBasics } from './band-basics';
import { bandLowerBody } from './band-lower-body';
import { bandUpperBody } from './band-upper-body';
import { chairBasics } from './chair-basics';
import { chairCore } from './chair-core';
import { chairEvening } from './chair-evening';
import { chairLegs } from './chair-legs';
import { chairShoulders } from './chair-shoulders';
import { conditioning } from './conditioning';
import { neckAndBack } from './neck-and-back';
import { taiChiBasics } from './tai-chi-basics';
import { taiChiFlows } from './tai-chi-flows';
import type { EquipmentKind, Exercise, ExerciseCategory } from './types';
import { toExercise } from './workout-content';

export type * from './types';

/**
 * All workouts. Add a new one at the end of its list; its motions in `figure/motions`, its clips
 * and its pictures are found by its id.
 *
 * Stored sessions and plans refer to ids and step indexes, and each day's workout depends on the
 * order: never reorder, remove or rename a workout, or change its number of steps.
 */
export const EXERCISES: readonly Exercise[] = [
  ...chairBasics,
  ...taiChiBasics,
  ...bandBasics,
  ...conditioning,
  ...chairShoulders,
  ...chairCore,
  ...chairLegs,
  ...neckAndBack,
  ...bandUpperBody,
  ...bandLowerBody,
  ...taiChiFlows,
  ...chairEvening,
].map(toExercise);

export const CATEGORY_LABELS: Record<ExerciseCategory, string> = {
  chair: 'תנועה בכיסא',
  seatedTaiChi: 'טאי צ׳י בישיבה',
  bands: 'גומיות',
  conditioning: conditioningWorkout.category,
};

export const EQUIPMENT_LABELS: Record<EquipmentKind, string> = {
  stableChair: 'כיסא יציב בלי גלגלים',
  resistanceBand: 'גומיית התנגדות',
  bandAnchor: 'נקודת עיגון יציבה',
  mat: 'מזרן',
  none: 'בלי ציוד',
};

export const BAND_EQUIPMENT_NOTE =
  'לפני התחלה יש לאשר איזו גומייה יש לך ואיך היא מעוגנת. דגם הגומייה שנמסר לא אומת, ולכן OVRA אינה מניחה רמת התנגדות או נקודת עיגון.';

export function getExercise(id: string): Exercise | undefined {
  return EXERCISES.find((exercise) => exercise.id === id);
}

export const isReadyForGeneralUse = ({ reviewStatus }: Exercise): boolean =>
  reviewStatus === 'reviewed';

/** The number of steps, including those that the owner skips. */
export function plannedUnits(exercise: Exercise): number {
  return exercise.steps.length;
}
