import { useEffect, useState } from 'react';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import type { OwnerScope } from '@/screen/owner-scope';
import { useLatest } from '@/screen/use-latest';
import { createProgressUpload, type UploadScope } from './progress-upload';
import type { ProgressPushResult } from './push-progress';

/** What is entered in one go is sent together. */
const PROGRESS_SYNC_DEBOUNCE_MS = 5000;

/** Keeps the league up to date with the owner's days. */
export function useProgressUpload(scope: UploadScope & Pick<OwnerScope, 'version'>) {
  const { accountOwnerId, version } = scope;
  const [progressSync, show] = useState<ProgressPushResult | null>(null);
  const now = useLatest(scope);
  const [{ syncProgress, remainingWait }] = useState(() => createProgressUpload(now, show));

  useEffect(() => {
    if (accountOwnerId) return nowAndOnReturn(() => void syncProgress());
  }, [accountOwnerId, syncProgress]);

  useEffect(() => {
    if (version === 0) return;
    const timer = setTimeout(syncProgress, Math.max(PROGRESS_SYNC_DEBOUNCE_MS, remainingWait()));
    return () => clearTimeout(timer);
  }, [version, syncProgress, remainingWait]);

  return { progressSync, syncProgress };
}

export type ProgressState = ReturnType<typeof useProgressUpload>;
