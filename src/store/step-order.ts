import type { ExerciseStep } from '@/catalogue';

/** The valid steps of the chosen order; the workout's own order if there are none. */
export function playableOrder(
  steps: readonly ExerciseStep[],
  chosen: readonly number[] = [],
): number[] {
  const order = [...new Set(chosen)].filter((index) => steps[index]);
  return order.length > 0 ? order : steps.map(({ index }) => index);
}

/** The first step if the order does not contain `step`. */
function stepAfter(order: readonly number[], step: number): number | null {
  return order[order.indexOf(step) + 1] ?? null;
}

/** If the current step is not in the order, continues after the nearest earlier one. */
export function nextStepInOrder(order: readonly number[], current: number): number | null {
  const passed = order.filter((step) => step < current);
  return stepAfter(order, order.includes(current) ? current : Math.max(...passed));
}

/** If the current step is not in the order, continues before the nearest later one. */
export function prevStepInOrder(order: readonly number[], current: number): number | null {
  const coming = order.filter((step) => step > current);
  const backwards = [...order].reverse();
  return stepAfter(backwards, order.includes(current) ? current : Math.min(...coming));
}
