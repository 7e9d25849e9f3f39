import { useState } from 'react';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { setManualGoal } from '@/store/goals';
import { parseStepGoal } from '../steps-target';

/** The field with the daily goal: what is typed, and what became of saving it. */
export function useGoalEditor() {
  const { store, session, stepsTarget } = useApp();
  const [draft, setDraft] = useState<string | null>(null);
  const text = draft ?? String(stepsTarget);

  const saving = useAction(async () => {
    const value = parseStepGoal(text);
    if (value === null) return 'invalid';
    const { ownerId } = session;
    await setManualGoal(store, { ownerId, domain: 'steps', value, unit: 'steps' });
    setDraft(String(value));
    return 'saved';
  });
  return {
    text,
    type(typed: string) {
      setDraft(typed);
      saving.forget();
    },
    saving: saving.running !== null,
    feedback: saving.failure ? 'failed' : saving.result,
    save: () => saving.run(),
  };
}
