import { useState } from 'react';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { roundTo } from '@/store/rounding';
import { isDecimalDraft, parseMealDecimalDraft } from '../amounts';

const withinLimits = (grams: number) =>
  roundTo(Math.min(MEAL_LIMITS.amount, Math.max(0.1, grams)), 1);

/** Grams that somebody types or steps to. What is typed counts once they are done with it. */
export function useGrams(initial: number) {
  const [amount, setAmount] = useState(initial);
  const [draft, setDraft] = useState<string | null>(null);
  const typed = draft === null ? null : parseMealDecimalDraft(draft);

  function settle(grams: number): number {
    const settled = withinLimits(grams);
    setAmount(settled);
    setDraft(null);
    return settled;
  }

  return {
    amount,
    text: draft ?? String(amount),
    type(text: string) {
      if (isDecimalDraft(text)) setDraft(text);
    },
    /** The grams that count from now on; a draft that is no amount is forgotten. */
    commit: () => settle(typed || amount),
    step: (grams: number) => settle((typed || amount) + grams),
  };
}

export type Amount = ReturnType<typeof useGrams>;
