import { z } from 'zod';

/** What a person made of a workout's steps, each named by its index. */
export type WorkoutPlan = {
  /** Every step once, in the order in which they are done. */
  order: readonly number[];
  /** The steps left out, in the workout's own order; never all of them. */
  skipped: readonly number[];
};

export const EMPTY_PLAN: WorkoutPlan = { order: [], skipped: [] };

const entries = z.array(z.unknown()).catch([]);
const storedPlan = z.object({ order: entries, skipped: entries }).catch({ order: [], skipped: [] });

/** Makes a whole plan of whatever is stored: the workout may have had other steps then. */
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

/** The steps that are done, in their order. */
export function activeOrder(plan: unknown, stepCount: number): number[] {
  const { order, skipped } = reconcilePlan(plan, stepCount);
  return order.filter((step) => !skipped.includes(step));
}

export function isCustomized(plan: unknown, stepCount: number): boolean {
  return activeOrder(plan, stepCount).join() !== resetPlan(stepCount).order.join();
}

/** Leaves a step out, or takes it back in. The last one that is left stays. */
export function toggleStep(plan: unknown, stepCount: number, step: number): WorkoutPlan {
  const { order, skipped } = reconcilePlan(plan, stepCount);
  const next = skipped.includes(step)
    ? skipped.filter((other) => other !== step)
    : [...skipped, step];
  return reconcilePlan({ order, skipped: next.length < stepCount ? next : skipped }, stepCount);
}

/** Lets a step change places with the one so many places after it, or before it. */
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
