import { useEffect, useReducer, useState } from 'react';
import { onReconnect } from '@/api/connection';
import { appState } from '@/platform/app-state';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import type { OwnerScope } from '@/screen/owner-scope';
import { useLatest } from '@/screen/use-latest';
import { createProgressUpload, type UploadScope } from './progress-upload';
import type { ProgressPushResult } from './push-progress';

/** Entries made within this time are sent together. */
const PROGRESS_SYNC_DEBOUNCE_MS = 5000;

/**
 * Uploads the owner's days to the league: at the start, on each return, after changes, and when the
 * server can be reached again.
 */
export function useProgressUpload(scope: UploadScope & Pick<OwnerScope, 'version'>) {
  const { isDemo, isEnabled, version } = scope;
  const [progressSync, setProgressSync] = useState<ProgressPushResult | null>(null);
  const latestScope = useLatest(scope);
  const [{ syncProgress, remainingWait }] = useState(() =>
    createProgressUpload(latestScope, setProgressSync),
  );

  useEffect(() => {
    if (isEnabled && !isDemo) return nowAndOnReturn(() => void syncProgress());
  }, [isEnabled, isDemo, syncProgress]);

  const [reconnects, countReconnect] = useReducer((count: number) => count + 1, 0);
  useEffect(() => onReconnect(countReconnect), []);

  useEffect(() => {
    if (version === 0 && reconnects === 0) return;
    const upload = () => {
      stopWaiting();
      void syncProgress({ force: true });
    };
    const timer = setTimeout(upload, Math.max(PROGRESS_SYNC_DEBOUNCE_MS, remainingWait()));
    // Android stops timers while the application is left.
    const stopWatching = appState.subscribe((state) => {
      if (state === 'background') upload();
    });
    const stopWaiting = () => {
      clearTimeout(timer);
      stopWatching();
    };
    return stopWaiting;
  }, [version, reconnects, syncProgress, remainingWait]);

  return { progressSync, syncProgress };
}

export type ProgressState = ReturnType<typeof useProgressUpload>;
