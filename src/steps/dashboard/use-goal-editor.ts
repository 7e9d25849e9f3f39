import { useState } from 'react';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useLatest } from '@/screen/use-latest';
import { setManualGoal } from '@/store/goals';
import { createStepGoalSaver } from '../steps-target';

/** State of the field for the daily goal: its text, and the outcome of saving it. */
export function useGoalEditor() {
  const { store, session, stepsTarget, signal } = useApp();
  const { ownerId } = session;
  const getSignal = useLatest(signal);
  const [draft, setDraft] = useState<string | null>(null);
  const text = draft ?? String(stepsTarget);
  const [saveGoal] = useState(() =>
    createStepGoalSaver(
      (ownerId, value) => setManualGoal(store, { ownerId, domain: 'steps', value, unit: 'steps' }),
      () => (getSignal().aborted ? null : ownerId),
    ),
  );
  const saving = useAction(() => saveGoal(ownerId, text, (value) => setDraft(String(value))));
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
