import { useCallback, useRef, useState } from 'react';
import { useIsMounted } from '@/screen/use-is-mounted';

/**
 * While a record is deleted, nothing else is done for it: no upload, no reminder, no count. Where it
 * could not be deleted, all of that goes on; otherwise the application begins anew.
 */
export function useRecordDeletion(beginAnew: () => void) {
  const isMounted = useIsMounted();
  const hasBegun = useRef(false);
  const [isDeleting, show] = useState(false);

  const isOpen = useCallback(() => isMounted() && !hasBegun.current, [isMounted]);
  const beginDeletion = useCallback(() => {
    hasBegun.current = true;
    show(true);
    return (isDeleted: boolean) => {
      if (!isMounted()) return;
      if (isDeleted) return beginAnew();
      hasBegun.current = false;
      show(false);
    };
  }, [isMounted, beginAnew]);

  return { isOpen, isDeleting, beginDeletion };
}
