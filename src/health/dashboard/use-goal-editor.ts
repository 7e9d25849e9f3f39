import { useMemo, useState } from 'react';
import { useApp } from '@/shell/use-app';
import { setManualGoal } from '@/store/goals';
import { createStepGoalSaver } from '../step-goal';

/** The field with the daily goal: what is typed, and what became of saving it. */
export function useGoalEditor(ownerId: string, currentOwner: () => string | null) {
  const { store, stepsTarget, refresh } = useApp();
  const [draft, setDraft] = useState<string | null>(null);
  const [saving, setSaving] = useState(false);
  const [feedback, setFeedback] = useState<'saved' | 'invalid' | 'failed' | null>(null);

  const saveGoal = useMemo(
    () =>
      createStepGoalSaver(
        (owner, value) =>
          setManualGoal(store, { ownerId: owner, domain: 'steps', value, unit: 'steps' }),
        currentOwner,
      ),
    [store, currentOwner],
  );

  const text = draft ?? String(stepsTarget);
  const save = async () => {
    setSaving(true);
    setFeedback(null);
    try {
      const result = await saveGoal(ownerId, text, (goal) => {
        setDraft(String(goal));
        refresh();
      });
      if (result === 'saved' || result === 'invalid') setFeedback(result);
    } catch {
      setFeedback('failed');
    }
    setSaving(false);
  };
  const type = (typed: string) => {
    setDraft(typed);
    setFeedback(null);
  };
  return { text, type, saving, feedback, save };
}
