import { MAX_STEPS_TARGET, MIN_STEPS_TARGET } from './steps-target';

export function parseStepGoal(text: string): number | null {
  const digits = text.trim();
  if (!/^[0-9]+$/.test(digits)) return null;
  const goal = Number(digits);
  return goal >= MIN_STEPS_TARGET && goal <= MAX_STEPS_TARGET ? goal : null;
}
