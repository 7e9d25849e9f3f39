import { useEffect, useReducer } from 'react';
import { onWritten } from '@/store/owner-lock';

/** A counter that is incremented when rows of the owner are written, and by `refresh`. */
export function useRecordVersion(ownerId: string) {
  const [version, refresh] = useReducer((count: number) => count + 1, 0);
  useEffect(
    () =>
      onWritten((written) => {
        if (written === ownerId) refresh();
      }),
    [ownerId],
  );
  return { version, refresh };
}
