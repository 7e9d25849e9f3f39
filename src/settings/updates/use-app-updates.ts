import { useIsFocused } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { getAppUpdateStatus } from '@/api/updates';
import { useSession } from '@/auth/use-session';
import { appState } from '@/platform/app-state';
import { system } from '@/platform/system';
import { createAppUpdateAdapter } from '@/platform/updates';
import { useApp } from '@/screen/use-app';
import { useLatest } from '@/screen/use-latest';
import { AppUpdateCoordinator, initialUpdateState } from './app-update-coordinator';
import { readUpdateBlocker } from './update-blocker';

/** A new coordinator on each focus. Contacts no server before the check button is pressed. */
export function useAppUpdates() {
  const { store, session } = useApp();
  const { ownerId } = session;
  const { status, user } = useSession();
  const accountId = useLatest(status === 'signedIn' ? user?.id : null);
  const isFocused = useIsFocused();
  const [state, setState] = useState(initialUpdateState);
  const current = useRef<AppUpdateCoordinator | null>(null);

  useEffect(() => {
    if (!isFocused) return;
    const coordinator = new AppUpdateCoordinator(
      {
        adapter: createAppUpdateAdapter(),
        latest: () => getAppUpdateStatus(),
        readBlocker: () => readUpdateBlocker(store, ownerId),
        isCurrent: () => accountId() === ownerId,
        isForeground: () => appState.current() === 'active',
        openDownload: system.openAddress,
      },
      setState,
    );
    current.current = coordinator;
    setState(initialUpdateState);
    void coordinator.initialize();
    return () => coordinator.dispose();
  }, [isFocused, store, ownerId, accountId]);

  return {
    state,
    check: () => current.current?.check(),
    download: () => current.current?.download(),
    apply: () => current.current?.apply(),
    openApk: () => current.current?.openApk(),
  };
}

export type AppUpdates = ReturnType<typeof useAppUpdates>;
