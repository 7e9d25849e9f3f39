import { useCallback, useInsertionEffect, useRef } from 'react';

/** Returns a function to check after an `await` whether the component is still mounted. */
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
