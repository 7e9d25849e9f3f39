import { useEffect } from 'react';
import type { OwnerScope } from '@/shell/owner-scope';
import { pruneNightRecordings } from './pruning';

/** At each start what is too old goes: a recording after a day, a clip after a week. */
export function useRecordingPruning({ store, ownerId, ready }: OwnerScope) {
  useEffect(() => {
    if (ready) pruneNightRecordings(store, ownerId).catch(() => undefined);
  }, [ready, store, ownerId]);
}
