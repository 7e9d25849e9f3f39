import { useCallback, useInsertionEffect, useRef } from 'react';

/** Tells, at any later time, whether what asks is still there. */
export function useIsMounted(): () => boolean {
  const mounted = useRef(true);
  useInsertionEffect(() => {
    mounted.current = true;
    return () => {
      mounted.current = false;
    };
  }, []);
  return useCallback(() => mounted.current, []);
}
