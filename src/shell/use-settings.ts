import { useState } from 'react';
import { settingsWithoutOwner } from '@/store/owner-settings';
import { changeRecord } from '@/store/records';
import { type AppSettings, DEFAULT_SETTINGS, storedSettings } from '@/store/settings';
import type { Store } from '@/store/types';
import { createSettingsUpdateQueue } from './settings-queue';

function createSettings(show: (settings: AppSettings) => void) {
  let store: Store | null = null;
  // Ahead of the visible settings when a change was saved after its owner had signed out.
  let latest = DEFAULT_SETTINGS;
  const change = createSettingsUpdateQueue(
    () => latest,
    async (next) => {
      if (store) await changeRecord(store, storedSettings, () => next);
    },
    (next, visible) => {
      latest = next;
      if (visible) show(next);
    },
  );
  return {
    /**
     * Completes the stored settings with the defaults. Ignored after the first call: the database
     * is read again at each sign-in, when the settings in memory are already newer.
     */
    load(opened: Store, stored: Partial<AppSettings>) {
      if (store) return;
      store = opened;
      latest = { ...latest, ...stored };
      show(latest);
    },
    change,
    forgetOwner: (ownerId: string, isCurrent?: () => boolean) =>
      change((known) => settingsWithoutOwner(known, ownerId), isCurrent),
  };
}

/** The settings, and the queue through which they are changed. */
export function useSettings() {
  const [settings, show] = useState<AppSettings>(DEFAULT_SETTINGS);
  const [actions] = useState(() => createSettings(show));
  return { settings, ...actions };
}
