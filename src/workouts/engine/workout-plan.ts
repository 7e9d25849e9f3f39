import { z } from 'zod';

/** The order and selection of a workout's steps, as step indexes. */
export type WorkoutPlan = {
  /** Every step once, skipped ones included. */
  order: readonly number[];
  /** Ascending, and never all steps. */
  skipped: readonly number[];
};

export const EMPTY_PLAN: WorkoutPlan = { order: [], skipped: [] };

const entries = z.array(z.unknown()).catch([]);
const storedPlan = z.object({ order: entries, skipped: entries }).catch({ order: [], skipped: [] });

/** Repairs a stored plan, which may be missing or made for an older version of the workout. */
export function reconcilePlan(plan: unknown, stepCount: number): WorkoutPlan {
  const steps = [...Array(stepCount).keys()];
  const isStep = (entry: unknown): entry is number => steps.some((step) => step === entry);
  const stored = storedPlan.parse(plan);
  const skipped = stored.skipped.filter(isStep);
  return {
    order: [...new Set([...stored.order.filter(isStep), ...steps])],
    skipped: skipped.length < stepCount ? steps.filter((step) => skipped.includes(step)) : [],
  };
}

/** The steps to do, in their order. */
export function activeOrder(plan: unknown, stepCount: number): number[] {
  const { order, skipped } = reconcilePlan(plan, stepCount);
  return order.filter((step) => !skipped.includes(step));
}

export function isCustomized(plan: unknown, stepCount: number): boolean {
  return activeOrder(plan, stepCount).join() !== resetPlan(stepCount).order.join();
}

/** Skips or restores a step. The last remaining step can't be skipped. */
export function toggleStep(plan: unknown, stepCount: number, step: number): WorkoutPlan {
  const { order, skipped } = reconcilePlan(plan, stepCount);
  const next = skipped.includes(step)
    ? skipped.filter((other) => other !== step)
    : [...skipped, step];
  return reconcilePlan({ order, skipped: next.length < stepCount ? next : skipped }, stepCount);
}

/** Swaps a step with the one `offset` places after it; a negative offset moves it up. */
export function moveStep(
  plan: unknown,
  stepCount: number,
  step: number,
  offset: number,
): WorkoutPlan {
  const { order, skipped } = reconcilePlan(plan, stepCount);
  const other = order[order.indexOf(step) + offset];
  if (!order.includes(step) || other === undefined) return { order, skipped };
  const swap = new Map([
    [step, other],
    [other, step],
  ]);
  return { order: order.map((entry) => swap.get(entry) ?? entry), skipped };
}

export const resetPlan = (stepCount: number) => reconcilePlan(EMPTY_PLAN, stepCount);
