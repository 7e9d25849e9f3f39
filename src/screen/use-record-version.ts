import { useEffect, useReducer } from 'react';
import { onWritten } from '@/store/owner-lock';

/** Rises whenever rows of the owner were written, and with every `refresh`. */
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
