import { useState } from 'react';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { addManualActivity } from '@/store/activities';
import type { ManualActivityType } from './activity-types';
import { parseMinutes } from './parse-minutes';

/** An activity as it is written down, and what became of saving it. */
export function useActivityEntry() {
  const { store, session } = useApp();
  const [type, setType] = useState<ManualActivityType>('walk');
  const [text, setText] = useState('');
  const saving = useAction(async () => {
    const durationMinutes = parseMinutes(text);
    if (durationMinutes === null) return 'invalid';
    const startAt = new Date().toISOString();
    const { ownerId } = session;
    await addManualActivity(store, { ownerId, type, startAt, durationMinutes });
    // What was typed meanwhile is the next activity.
    setText((typed) => (typed === text ? '' : typed));
    return 'saved';
  });
  return {
    type,
    setType,
    text,
    write(typed: string) {
      setText(typed);
      saving.forget();
    },
    save: () => saving.run(),
    saving: saving.running !== null,
    notice: saving.failure ? 'failed' : saving.result,
  } as const;
}
