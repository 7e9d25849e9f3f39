import {
  EQUIPMENT_LABELS,
  type Exercise,
  type ExerciseLevel,
  isReadyForGeneralUse,
} from '@/catalogue';
import { counted } from '@/i18n/counted';
import { he, type Strings } from '@/i18n/he';

const LEVELS = {
  beginner: 'levelBeginner',
  easy: 'levelEasy',
  moderate: 'levelModerate',
} as const satisfies Record<ExerciseLevel, keyof Strings['workout']>;

/** A workout's length, level, steps, equipment and review status as display texts. */
export function workoutFacts(exercise: Exercise) {
  const { workout, workoutLibrary } = he;
  const { durationMinutes, equipment, level, steps } = exercise;
  return {
    duration: counted(durationMinutes, 'minutes'),
    level: workout[LEVELS[level]],
    steps: counted(steps.length, 'stages'),
    equipment: equipment.map((kind) => EQUIPMENT_LABELS[kind]).join(', '),
    review: isReadyForGeneralUse(exercise) ? workout.reviewed : workoutLibrary.notReviewed,
  };
}
