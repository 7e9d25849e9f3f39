import type { ExerciseStep } from '@/catalogue';

/** What of the chosen order the workout has, or the workout's own order when that is nothing. */
export function playableOrder(
  steps: readonly ExerciseStep[],
  chosen: readonly number[] = [],
): number[] {
  const order = [...new Set(chosen)].filter((index) => steps[index]);
  return order.length > 0 ? order : steps.map(({ index }) => index);
}

/** The first of the order when it does not hold the step. */
function stepAfter(order: readonly number[], step: number): number | null {
  return order[order.indexOf(step) + 1] ?? null;
}

/** A current step that left the order counts as the nearest one before it in the workout. */
export function nextStepInOrder(order: readonly number[], current: number): number | null {
  const passed = order.filter((step) => step < current);
  return stepAfter(order, order.includes(current) ? current : Math.max(...passed));
}

/** A current step that left the order counts as the nearest one after it in the workout. */
export function prevStepInOrder(order: readonly number[], current: number): number | null {
  const coming = order.filter((step) => step > current);
  const backwards = [...order].reverse();
  return stepAfter(backwards, order.includes(current) ? current : Math.min(...coming));
}
