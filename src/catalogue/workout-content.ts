import type { Exercise, ExerciseMedia, ExerciseStep } from './types';

type StepContent = Pick<ExerciseStep, 'title' | 'instruction' | 'perSide' | 'easier' | 'cues'> &
  ({ seconds: number } | { reps: number });

/** The fields that are written by hand for each workout; `toExercise` adds the others. */
export type WorkoutContent = Omit<
  Exercise,
  | 'steps'
  | 'media'
  | 'reviewStatus'
  | 'requiresEquipmentConfirmation'
  | 'rights'
  | 'review'
  | 'contentVersion'
> & { steps: readonly StepContent[]; media?: ExerciseMedia };

const noVideo: ExerciseMedia = {
  kind: 'none',
  ref: null,
  note: 'עדיין אין סרטון הדרכה מצולם לאימון הזה. ההדגמה נשענת על הטקסט ועל האיור.',
};

/** Completes a workout's record. */
export function toExercise(workout: WorkoutContent): Exercise {
  return {
    ...workout,
    steps: workout.steps.map(({ title, instruction, ...step }, index) => ({
      index,
      title,
      instruction,
      seconds: null,
      reps: null,
      ...step,
    })),
    media: workout.media ?? noVideo,
    reviewStatus: 'not-reviewed',
    requiresEquipmentConfirmation: workout.category === 'bands',
    rights: 'התוכן נכתב במיוחד עבור OVRA.',
    review: null,
    contentVersion: '0.1.0-draft',
  };
}
