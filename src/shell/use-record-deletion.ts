import { useCallback, useInsertionEffect, useState } from 'react';
import { useIsMounted } from '@/screen/use-is-mounted';

/**
 * Pauses all background work for a record while it is deleted. Afterwards the state is remounted;
 * if the deletion failed, the work resumes.
 */
export function useRecordDeletion(restart: () => void) {
  const isMounted = useIsMounted();
  const [isDeleting, setDeleting] = useState(false);
  const [work, setWork] = useState(() => new AbortController());
  useInsertionEffect(() => () => work.abort(), [work]);

  const beginDeletion = useCallback(() => {
    work.abort();
    setDeleting(true);
    return (isDeleted: boolean) => {
      if (!isMounted()) return;
      if (isDeleted) return restart();
      setWork(new AbortController());
      setDeleting(false);
    };
  }, [isMounted, restart, work]);

  return { signal: work.signal, isDeleting, beginDeletion };
}
