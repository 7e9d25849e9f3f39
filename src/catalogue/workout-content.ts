import type { Exercise, ExerciseMedia, ExerciseStep } from './types';

type StepContent = Pick<ExerciseStep, 'title' | 'instruction' | 'perSide' | 'easier' | 'cues'> &
  ({ seconds: number } | { reps: number });

/** The fields that are written by hand for each workout; `toExercise` adds the others. */
export type WorkoutContent = Pick<
  Exercise,
  | 'id'
  | 'name'
  | 'category'
  | 'summary'
  | 'equipment'
  | 'level'
  | 'intensity'
  | 'focusAreas'
  | 'durationMinutes'
  | 'startPosition'
  | 'adaptations'
  | 'stopIf'
> & { steps: readonly StepContent[]; media?: ExerciseMedia };

const noVideo: ExerciseMedia = {
  kind: 'none',
  ref: null,
  note: 'עדיין אין סרטון הדרכה מצולם לאימון הזה. ההדגמה נשענת על הטקסט ועל האיור.',
};

function toStep(step: StepContent, index: number): ExerciseStep {
  return {
    index,
    title: step.title,
    instruction: step.instruction,
    seconds: 'seconds' in step ? step.seconds : null,
    reps: 'reps' in step ? step.reps : null,
    ...(step.perSide && { perSide: step.perSide }),
    ...(step.easier && { easier: step.easier }),
    ...(step.cues && { cues: step.cues }),
  };
}

/** Completes a workout's record. */
export function toExercise(workout: WorkoutContent): Exercise {
  return {
    id: workout.id,
    name: workout.name,
    category: workout.category,
    summary: workout.summary,
    equipment: workout.equipment,
    level: workout.level,
    intensity: workout.intensity,
    focusAreas: workout.focusAreas,
    durationMinutes: workout.durationMinutes,
    startPosition: workout.startPosition,
    steps: workout.steps.map(toStep),
    adaptations: workout.adaptations,
    stopIf: workout.stopIf,
    media: workout.media ?? noVideo,
    reviewStatus: 'not-reviewed',
    requiresEquipmentConfirmation: workout.category === 'bands',
    rights: 'התוכן נכתב במיוחד עבור OVRA.',
    review: null,
    contentVersion: '0.1.0-draft',
  };
}
