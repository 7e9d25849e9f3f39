import type { GoalVersionRow } from '@/store/tables/profile';

const DEFAULT_STEPS_TARGET = 8000;
export const MIN_STEPS_TARGET = 500;
export const MAX_STEPS_TARGET = 50_000;

export type StepsTarget = {
  value: number;
  /** It comes from a goal of the owner. */
  personal: boolean;
  /** Who set that goal. */
  source: string | null;
};

type Goal = Pick<GoalVersionRow, 'domain' | 'status' | 'value' | 'source'>;

const isInForce = ({ status }: Goal) => !status || status === 'active' || status === 'ok';

export function resolveStepsTarget(goals: readonly Goal[]): StepsTarget {
  for (const goal of goals) {
    const { domain, value, source } = goal;
    if (domain !== 'steps' || value === null || !isInForce(goal)) continue;
    if (value >= MIN_STEPS_TARGET && value <= MAX_STEPS_TARGET) {
      return { value: Math.round(value), personal: true, source };
    }
  }
  return { value: DEFAULT_STEPS_TARGET, personal: false, source: null };
}

/** What somebody typed, or null where it is no goal. */
export function parseStepGoal(text: string): number | null {
  const digits = text.trim();
  if (!/^[0-9]+$/.test(digits)) return null;
  const goal = Number(digits);
  return goal >= MIN_STEPS_TARGET && goal <= MAX_STEPS_TARGET ? goal : null;
}
