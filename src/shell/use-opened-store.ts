import { useEffect, useState } from 'react';
import { logFailure } from '@/platform/log-failure';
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

/** Opens the database and reads the settings. Runs again at each sign-in and sign-out. */
export function useOpenedStore(
  isSignedOut: boolean,
  onSettings: (store: Store, stored: Partial<AppSettings>) => void,
  forgetOwnerSettings: AppContextValue['forgetOwnerSettings'],
) {
  const [opening, setOpening] = useState<StoreOpening>({ kind: 'opening' });
  const [attempt, setAttempt] = useState(0);
  const startTask = useLatestTask();
  // biome-ignore lint/correctness/useExhaustiveDependencies: `attempt` triggers a retry
  useEffect(() => {
    const signal = startTask();
    const open = async () => {
      const store = await getStore();
      const settings = await readRecord(store, storedSettings);
      if (signal.aborted) return;
      onSettings(store, settings ?? {});
      // Before any screen shows the deleted record, or writes to it.
      await deletion.finishDeletions({ store, forgetOwnerSettings });
      // A failure only means that there is no example data; signing in still works.
      if (isSignedOut) await seedDemo(store).catch(logFailure('saving the example data'));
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
