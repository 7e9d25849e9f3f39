import { useCallback, useInsertionEffect, useRef } from 'react';

/** Whether the component is still mounted: to be asked after an `await`. */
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
