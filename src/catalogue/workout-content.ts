import type { Exercise, ExerciseStep } from './types';

type StepContent = Pick<ExerciseStep, 'title' | 'instruction' | 'perSide' | 'easier' | 'cues'> &
  ({ seconds: number } | { reps: number });

/** What is written for one workout; the rest of its record follows from this. */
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
  | 'notFor'
  | 'adaptations'
  | 'stopIf'
> & { steps: readonly StepContent[] };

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

export function toExercise(workout: WorkoutContent): Exercise {
  return {
    ...workout,
    steps: workout.steps.map(toStep),
    reviewStatus: 'not-reviewed',
    requiresEquipmentConfirmation: workout.equipment.includes('resistanceBand'),
  };
}
