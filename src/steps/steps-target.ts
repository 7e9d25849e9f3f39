import { mayLimitEffort } from '@/store/health-limits';
import type { GoalVersionRow, ProfileRow } from '@/store/tables/profile';

const DEFAULT_STEPS_TARGET = 8000;
/** To begin with, for whom the usual one may be too much. Already so many do good. */
const GENTLE_STEPS_TARGET = 4000;
const GENTLE_FROM_AGE = 75;
export const MIN_STEPS_TARGET = 500;
export const MAX_STEPS_TARGET = 50_000;

export type StepsTarget = {
  value: number;
  /** It comes from a goal of the owner. */
  personal: boolean;
};

type Goal = Pick<GoalVersionRow, 'domain' | 'status' | 'value'>;

const isInForce = ({ status }: Goal) => !status || status === 'active' || status === 'ok';

type Person = Pick<ProfileRow, 'ageYears' | 'flags'> | null;

function firstTarget(person: Person): number {
  const isOld = (person?.ageYears ?? 0) >= GENTLE_FROM_AGE;
  return isOld || mayLimitEffort(person) ? GENTLE_STEPS_TARGET : DEFAULT_STEPS_TARGET;
}

export function resolveStepsTarget(goals: readonly Goal[], person: Person): StepsTarget {
  for (const goal of goals) {
    const { domain, value } = goal;
    if (domain !== 'steps' || value === null || !isInForce(goal)) continue;
    if (value >= MIN_STEPS_TARGET && value <= MAX_STEPS_TARGET) {
      return { value: Math.round(value), personal: true };
    }
  }
  return { value: firstTarget(person), personal: false };
}

/** What somebody typed, or null where it is no goal. */
export function parseStepGoal(text: string): number | null {
  const digits = text.trim();
  if (!/^[0-9]+$/.test(digits)) return null;
  const goal = Number(digits);
  return goal >= MIN_STEPS_TARGET && goal <= MAX_STEPS_TARGET ? goal : null;
}
