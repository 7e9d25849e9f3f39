import { useCallback, useEffect, useState } from 'react';
import type { SessionContextValue } from '@/auth/use-session';
import { DEFAULT_TIMEZONE } from '@/store/days';
import { DEMO_OWNER_ID } from '@/store/demo';
import { isSeeded, seedDemo } from '@/store/demo-seed';
import { getStore } from '@/store/get-store';
import { SETTINGS_KEY } from '@/store/keys';
import type { AppSettings } from '@/store/settings';
import type { Store } from '@/store/types';

export type StoreOpening =
  { kind: 'opening' } | { kind: 'open' } | { kind: 'failed'; reason: unknown };

async function readSettings(store: Store): Promise<Partial<AppSettings>> {
  const row = await store.get('app_meta', SETTINGS_KEY);
  if (!row?.value) return {};
  try {
    return JSON.parse(row.value) as Partial<AppSettings>;
  } catch {
    return {};
  }
}

/** The seed empties the store first, so it must never meet a record that somebody made. */
async function holdsSomebodysRecord(store: Store): Promise<boolean> {
  const profiles = await store.all('profile');
  return profiles.some(({ ownerId }) => ownerId !== DEMO_OWNER_ID);
}

async function seedOnce(store: Store) {
  if ((await isSeeded(store)) || (await holdsSomebodysRecord(store))) return;
  await seedDemo(store, DEFAULT_TIMEZONE);
}

/** Opens the record and reads the settings from it, again whenever the session's state changes. */
export function useOpenedStore(
  status: SessionContextValue['status'],
  onStore: (store: Store) => void,
  onSettings: (stored: Partial<AppSettings>) => void,
) {
  const [opening, setOpening] = useState<StoreOpening>({ kind: 'opening' });
  const [attempt, setAttempt] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a retry opens it again
  useEffect(() => {
    let current = true;
    const open = async () => {
      const store = await getStore();
      const settings = await readSettings(store);
      if (!current) return;
      onSettings(settings);
      if (status !== 'signedIn') await seedOnce(store);
      if (!current) return;
      onStore(store);
      setOpening({ kind: 'open' });
    };
    open().catch((reason: unknown) => {
      if (current) setOpening({ kind: 'failed', reason });
    });
    return () => {
      current = false;
    };
  }, [status, attempt, onStore, onSettings]);

  const retry = useCallback(() => {
    setOpening({ kind: 'opening' });
    setAttempt((count) => count + 1);
  }, []);
  return { opening, retry };
}
