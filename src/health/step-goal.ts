import { MAX_STEPS_TARGET, MIN_STEPS_TARGET } from './steps-target';

export function parseStepGoal(text: string): number | null {
  const digits = text.trim();
  if (!/^[0-9]+$/.test(digits)) return null;
  const goal = Number(digits);
  return goal >= MIN_STEPS_TARGET && goal <= MAX_STEPS_TARGET ? goal : null;
}

/** "stale": somebody else is the owner by now. */
export type StepGoalResult = 'busy' | 'stale' | 'invalid' | 'saved';

/** Saves one goal at a time. `onSaved` hears only of a goal of whoever is still the owner. */
export function createStepGoalSaver(
  save: (ownerId: string, goal: number) => Promise<void>,
  currentOwner: () => string | null,
) {
  let saving = false;

  return async (
    ownerId: string,
    text: string,
    onSaved: (goal: number) => void,
  ): Promise<StepGoalResult> => {
    if (saving) return 'busy';
    if (!ownerId || currentOwner() !== ownerId) return 'stale';
    const goal = parseStepGoal(text);
    if (goal === null) return 'invalid';
    saving = true;
    try {
      await save(ownerId, goal);
    } finally {
      saving = false;
    }
    if (currentOwner() !== ownerId) return 'stale';
    onSaved(goal);
    return 'saved';
  };
}
