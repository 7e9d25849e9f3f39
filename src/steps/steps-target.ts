import type { GoalVersionRow } from '@/store/tables/profile';

const DEFAULT_STEPS_TARGET = 8000;
export const MIN_STEPS_TARGET = 500;
export const MAX_STEPS_TARGET = 50_000;

export type StepsTarget = {
  value: number;
  /** False for the default target. */
  personal: boolean;
  /** The `source` of the goal that sets the target. */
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

/** Null if the text is not a whole number within the limits, such as "10000" or "10,000". */
export function parseStepGoal(text: string): number | null {
  const typed = text.trim();
  if (!/^[0-9]{1,3}(,?[0-9]{3})*$/.test(typed)) return null;
  const goal = Number(typed.replaceAll(',', ''));
  return goal >= MIN_STEPS_TARGET && goal <= MAX_STEPS_TARGET ? goal : null;
}

/**
 * Returns a function that validates and saves a typed goal: one at a time, and only while the
 * record of its owner is open. `onSaved` receives the parsed number.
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
