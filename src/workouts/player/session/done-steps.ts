import type { WorkoutProgress } from '@/store/workout-progress';

/** The steps to be done, with those that were done and then left out. */
export function countedSteps(
  { completedStepIndexes }: Pick<WorkoutProgress, 'completedStepIndexes'>,
  order: readonly number[],
): Set<number> {
  return new Set([...order, ...completedStepIndexes]);
}
