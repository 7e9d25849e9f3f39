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

/**
 * Saves a typed goal, one at a time, for as long as its owner is here. What was saved comes back
 * without the blanks and zeros around it.
 */
export function createStepGoalSaver(
  save: (ownerId: string, goal: number) => Promise<unknown>,
  currentOwner: () => string | null,
) {
  let isSaving = false;
  return async (ownerId: string, text: string, onSaved: (goal: number) => void) => {
    if (isSaving) return 'busy';
    if (!ownerId || currentOwner() !== ownerId) return 'stale';
    const goal = parseStepGoal(text);
    if (goal === null) return 'invalid';
    isSaving = true;
    try {
      await save(ownerId, goal);
    } finally {
      isSaving = false;
    }
    if (currentOwner() !== ownerId) return 'stale';
    onSaved(goal);
    return 'saved';
  };
}
