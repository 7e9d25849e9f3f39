import { useState } from 'react';
import { parseWeightInput } from '@/records/weight-input';
import { useApp } from '@/shell/use-app';
import { saveWeight } from '@/store/weight';

export type WeightResult = 'saved' | 'invalid' | 'failed';

/** Today's weight, as it is typed and saved. */
export function useWeightEntry() {
  const { store, session, today, reloadProfile, refresh } = useApp();
  const [text, setText] = useState('');
  const [result, setResult] = useState<WeightResult | null>(null);
  const [saving, setSaving] = useState(false);

  const type = (typed: string) => {
    setText(typed);
    setResult(null);
  };

  const save = async () => {
    if (saving) return;
    const valueKg = parseWeightInput(text);
    if (valueKg === null) {
      setResult('invalid');
      return;
    }
    setSaving(true);
    setResult(null);
    try {
      await saveWeight(store, { ownerId: session.ownerId, valueKg, measuredAt: today });
      await reloadProfile();
      refresh();
      setText('');
      setResult('saved');
    } catch {
      setResult('failed');
    } finally {
      setSaving(false);
    }
  };

  return { text, type, result, saving, save };
}
