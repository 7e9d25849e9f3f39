import { useState } from 'react';
import { settingsWithoutOwner } from '@/store/owner-settings';
import { changeRecord } from '@/store/records';
import { type AppSettings, DEFAULT_SETTINGS, storedSettings } from '@/store/settings';
import type { Store } from '@/store/types';
import { createSettingsUpdateQueue } from './settings-queue';

function keepSettings(show: (settings: AppSettings) => void) {
  let store: Store | null = null;
  // Also holds what was written for an owner who has left meanwhile.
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
     * Shows what is stored, and the defaults for the rest. The record is opened again whenever
     * somebody comes or goes: by then what is known here is newer.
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

/** The settings that screens see, and the queue through which they change. */
export function useSettings() {
  const [settings, show] = useState<AppSettings>(DEFAULT_SETTINGS);
  const [kept] = useState(() => keepSettings(show));
  return { settings, ...kept };
}
