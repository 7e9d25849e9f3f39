import { useState } from 'react';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { saveWeight } from '@/store/weight';
import { parseWeightInput } from './weight-unit';

type WeightResult = 'saved' | 'invalid' | 'failed';

/** The state of the form for today's weight. */
export function useWeightEntry() {
  const { store, session, today, reloadProfile } = useApp();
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
  const result: WeightResult | null = saving.failure ? 'failed' : saving.result;
  return { text, type, result, saving: saving.running !== null, save: saving.run };
}
