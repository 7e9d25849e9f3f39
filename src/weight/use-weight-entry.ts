import { useState } from 'react';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { saveWeight } from '@/store/weight';
import { parseWeightInput } from './weight-unit';

type WeightResult = 'saved' | 'invalid' | 'failed';

/** The state of the form for today's weight. */
export function useWeightEntry() {
  const { store, session, today, profile, reloadProfile } = useApp();
  const [text, setText] = useState('');
  const saving = useAction(async (): Promise<WeightResult> => {
    const valueKg = parseWeightInput(text);
    if (valueKg === null) return 'invalid';
    await saveWeight(store, { ownerId: session.ownerId, valueKg, measuredAt: today });
    await reloadProfile();
    setText('');
    return 'saved';
  });
  const type = (typed: string) => {
    setText(typed);
    saving.forget();
  };
  const outcome: WeightResult | null = saving.failure ? 'failed' : saving.result;
  // The saved weight may have been deleted since.
  const isOutdated = outcome === 'saved' && profile?.weightMeasuredAt !== today;
  const result = isOutdated ? null : outcome;
  return { text, type, result, saving: saving.running !== null, save: saving.run };
}
