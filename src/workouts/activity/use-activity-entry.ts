import { useState } from 'react';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { addManualActivity } from '@/store/activities';
import type { ManualActivityType } from './activity-types';
import { parseMinutes } from './parse-minutes';

/** The state of the entry form, and the outcome of its last save. */
export function useActivityEntry() {
  const { store, session, timeZone: timezone } = useApp();
  const [type, setType] = useState<ManualActivityType>('walk');
  const [text, setText] = useState('');
  const saving = useAction(async () => {
    const durationMinutes = parseMinutes(text);
    if (durationMinutes === null) return 'invalid';
    const startAt = new Date().toISOString();
    const { ownerId } = session;
    await addManualActivity(store, { ownerId, type, startAt, durationMinutes, timezone });
    setText('');
    return 'saved';
  });
  return {
    type,
    setType,
    text,
    changeText(next: string) {
      setText(next);
      saving.forget();
    },
    save: () => saving.run(),
    isSaving: saving.running !== null,
    notice: saving.failure ? 'failed' : saving.result,
  } as const;
}
