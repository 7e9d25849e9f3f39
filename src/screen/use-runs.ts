import { useEffect, useRef } from 'react';

/**
 * Whatever is begun takes the place of what ran before it. The signal says so to both: it is aborted
 * as soon as something else begins, or the screen is left.
 */
export function useRuns(): () => AbortSignal {
  const current = useRef<AbortController | null>(null);
  useEffect(() => () => current.current?.abort(), []);
  return () => {
    current.current?.abort();
    current.current = new AbortController();
    return current.current.signal;
  };
}
