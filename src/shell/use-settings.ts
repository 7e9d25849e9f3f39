import { useCallback, useMemo, useRef, useState } from 'react';
import { changeRecord } from '@/store/records';
import { type AppSettings, DEFAULT_SETTINGS, storedSettings } from '@/store/settings';
import type { Store } from '@/store/types';
import { createSettingsUpdateQueue } from './settings-queue';

/** The settings that screens see, and the queue through which they change. */
export function useSettings(store: Store | null) {
  const [settings, show] = useState<AppSettings>(DEFAULT_SETTINGS);
  // Also holds what was written for an owner who has left meanwhile.
  const newest = useRef(settings);

  const lay = useCallback((stored: Partial<AppSettings>) => {
    newest.current = { ...newest.current, ...stored };
    show(newest.current);
  }, []);

  const change = useMemo(
    () =>
      createSettingsUpdateQueue(
        () => newest.current,
        async (next) => {
          if (store) await changeRecord(store, storedSettings, () => next);
        },
        (next, visible) => {
          newest.current = next;
          if (visible) show(next);
        },
      ),
    [store],
  );
  return { settings, lay, change };
}
