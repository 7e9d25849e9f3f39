import { useEffect } from 'react';
import type { OwnerScope } from '@/shell/owner-scope';
import { pruneNightRecordings } from './pruning';

/** At each start what is too old goes: a recording after a day, a clip after a week. */
export function useRecordingPruning({ store, ownerId, ready, refresh }: OwnerScope) {
  useEffect(() => {
    if (!ready) return;
    pruneNightRecordings(store, ownerId).then(
      (deleted) => {
        if (deleted.length > 0) refresh();
      },
      () => undefined,
    );
  }, [ready, store, ownerId, refresh]);
}
