import { useState } from 'react';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { roundTo } from '@/store/rounding';
import { isDecimalDraft, parseMealDecimalDraft, steppedAmount } from '../amounts';

const LEAST_G = 0.1;

const withinLimits = (grams: number) =>
  roundTo(Math.min(MEAL_LIMITS.amount, Math.max(LEAST_G, grams)), 1);

/** The state of a grams field with plus and minus buttons. Typed text is a draft until `commit`. */
export function useGrams(initial: number) {
  const [amount, setAmount] = useState(initial);
  const [draft, setDraft] = useState<string | null>(null);
  const typed = draft === null ? null : parseMealDecimalDraft(draft);

  function update(grams: number): number {
    const newAmount = withinLimits(grams);
    setAmount(newAmount);
    setDraft(null);
    return newAmount;
  }

  return {
    amount,
    text: draft ?? String(amount),
    changeText(text: string) {
      if (isDecimalDraft(text)) setDraft(text);
    },
    /** Applies the draft, or discards it if it is not an amount. Returns the current grams. */
    commit: () => update(typed || amount),
    step: (grams: number) => update(steppedAmount(typed || amount, grams, LEAST_G)),
  };
}

export type GramsInput = ReturnType<typeof useGrams>;
