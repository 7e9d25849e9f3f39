import { useEffect, useState } from 'react';
import type { AppContextValue } from '@/screen/use-app';
import { useLatestTask } from '@/screen/use-latest-task';
import { deletion } from '@/settings/deletion';
import { seedDemo } from '@/store/demo-seed';
import { getStore } from '@/store/get-store';
import { readRecord } from '@/store/records';
import { type AppSettings, storedSettings } from '@/store/settings';
import type { Store } from '@/store/types';

type StoreOpening =
  { kind: 'opening' } | { kind: 'open'; store: Store } | { kind: 'failed'; reason: unknown };

const warnNoExample = (reason: unknown) => console.warn('[OVRA] הפרופיל לדוגמה לא נשמר:', reason);

/** Opens the record and reads the settings from it, again when somebody signs in or out. */
export function useOpenedStore(
  isSignedOut: boolean,
  onSettings: (store: Store, stored: Partial<AppSettings>) => void,
  forgetOwnerSettings: AppContextValue['forgetOwnerSettings'],
) {
  const [opening, setOpening] = useState<StoreOpening>({ kind: 'opening' });
  const [attempt, setAttempt] = useState(0);
  const startTask = useLatestTask();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a retry opens it again
  useEffect(() => {
    const signal = startTask();
    const open = async () => {
      const store = await getStore();
      const settings = await readRecord(store, storedSettings);
      if (signal.aborted) return;
      onSettings(store, settings ?? {});
      // Before anybody sees, or writes into, what was to be gone.
      await deletion.finishDeletions({ store, forgetOwnerSettings });
      // Whoever wants to sign in does not need the example person.
      if (isSignedOut) await seedDemo(store).catch(warnNoExample);
      if (!signal.aborted) setOpening({ kind: 'open', store });
    };
    open().catch((reason: unknown) => {
      if (!signal.aborted) setOpening({ kind: 'failed', reason });
    });
  }, [isSignedOut, attempt, onSettings, forgetOwnerSettings]);

  const retry = () => {
    setOpening({ kind: 'opening' });
    setAttempt((count) => count + 1);
  };
  return { opening, retry };
}
