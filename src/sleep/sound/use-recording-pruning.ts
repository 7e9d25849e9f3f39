import { useEffect } from 'react';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import { logFailure } from '@/platform/log-failure';
import type { OwnerScope } from '@/screen/owner-scope';
import { pruneNightRecordings } from './pruning';

/**
 * Deletes expired recordings and clips: at the start, and on every return to an application that may
 * stay open for days.
 */
export function useRecordingPruning({ store, ownerId, isEnabled }: OwnerScope) {
  useEffect(() => {
    if (!isEnabled) return;
    return nowAndOnReturn(() => {
      pruneNightRecordings(store, ownerId).catch(logFailure('pruning night recordings'));
    });
  }, [isEnabled, store, ownerId]);
}
