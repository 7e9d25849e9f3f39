import { useCallback, useRef, useState } from 'react';
import { useIsMounted } from '@/screen/use-is-mounted';

/**
 * While a record is deleted, nothing else is done for it: no upload, no reminder, no count. Where it
 * could not be deleted, all of that goes on; otherwise the application starts again.
 */
export function useRecordDeletion(restart: () => void) {
  const isMounted = useIsMounted();
  const hasBegun = useRef(false);
  const [isDeleting, show] = useState(false);

  const isOpen = useCallback(() => isMounted() && !hasBegun.current, [isMounted]);
  const beginDeletion = useCallback(() => {
    hasBegun.current = true;
    show(true);
    return (isDeleted: boolean) => {
      if (!isMounted()) return;
      if (isDeleted) return restart();
      hasBegun.current = false;
      show(false);
    };
  }, [isMounted, restart]);

  return { isOpen, isDeleting, beginDeletion };
}
