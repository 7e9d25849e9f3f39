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
 * A new workout is one more entry at the end of the list it belongs to. What the instructor shows is
 * found by its id, in `figure/motions`, and so are its clips and pictures.
 *
 * Saved sessions and plans hold ids and step numbers, and the order decides what each person is
 * given each day: never reorder, remove or rename a workout, or change its step count.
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

/** Every step counts, whatever the owner chose to skip. */
export function plannedUnits(exercise: Exercise): number {
  return exercise.steps.length;
}
