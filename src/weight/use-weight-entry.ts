import { useState } from 'react';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { saveWeight } from '@/store/weight';
import { parseWeightInput } from './weight-unit';

type WeightResult = 'saved' | 'invalid' | 'failed';

/** The state of the form for today's weight. The result is kept until the next save or typing. */
export function useWeightEntry() {
  const { store, session, today, reloadProfile } = useApp();
  const [text, setText] = useState('');
  // `useAction` forgets its own result when the screen is left.
  const [result, setResult] = useState<WeightResult | null>(null);
  const saveText = async (): Promise<WeightResult> => {
    const valueKg = parseWeightInput(text);
    if (valueKg === null) return 'invalid';
    await saveWeight(store, { ownerId: session.ownerId, valueKg, measuredAt: today });
    await reloadProfile();
    setText('');
    return 'saved';
  };
  const saving = useAction(async () => {
    setResult(null);
    setResult(await saveText().catch((): WeightResult => 'failed'));
  });
  const type = (typed: string) => {
    setText(typed);
    setResult(null);
  };
  return { text, type, result, saving: saving.running !== null, save: saving.run };
}
