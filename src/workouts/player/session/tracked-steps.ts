import type { WorkoutProgress } from '@/store/workout-progress';

/** The steps that progress is measured by: those to do, and those done before they were hidden. */
export function trackedSteps(
  { completedStepIndexes }: Pick<WorkoutProgress, 'completedStepIndexes'>,
  order: readonly number[],
): Set<number> {
  return new Set([...order, ...completedStepIndexes]);
}
