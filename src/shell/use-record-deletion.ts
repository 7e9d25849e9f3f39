import { useCallback, useInsertionEffect, useRef, useState } from 'react';
import { useIsMounted } from '@/screen/use-is-mounted';

/**
 * Pauses all background work for a record while it is deleted. Afterwards the state is remounted;
 * if the deletion failed, the work resumes.
 */
export function useRecordDeletion(restart: () => void) {
  const isMounted = useIsMounted();
  const hasBegun = useRef(false);
  const [isDeleting, setDeleting] = useState(false);
  const [work, setWork] = useState(() => new AbortController());
  useInsertionEffect(() => () => work.abort(), [work]);

  const isOpen = useCallback(() => isMounted() && !hasBegun.current, [isMounted]);
  const beginDeletion = useCallback(() => {
    hasBegun.current = true;
    work.abort();
    setDeleting(true);
    return (isDeleted: boolean) => {
      if (!isMounted()) return;
      if (isDeleted) return restart();
      hasBegun.current = false;
      setWork(new AbortController());
      setDeleting(false);
    };
  }, [isMounted, restart, work]);

  return { signal: work.signal, isOpen, isDeleting, beginDeletion };
}
