import { useCallback, useInsertionEffect, useRef } from 'react';

/**
 * Returns a function that tells whether the component is still mounted: for use after an `await`.
 */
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
