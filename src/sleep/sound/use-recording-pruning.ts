import { useEffect } from 'react';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import type { OwnerScope } from '@/screen/owner-scope';
import { pruneNightRecordings } from './pruning';

/**
 * What is too old goes: a recording after a day, a clip after a week. An application may stay open
 * for many days, so it looks whenever somebody comes back.
 */
export function useRecordingPruning({ store, ownerId, ready }: OwnerScope) {
  useEffect(() => {
    if (!ready) return;
    return nowAndOnReturn(() => {
      pruneNightRecordings(store, ownerId).catch(() => undefined);
    });
  }, [ready, store, ownerId]);
}
