import { useEffect, useRef } from 'react';

/**
 * For requests of which only the newest counts: each one that begins aborts the one before it, and
 * leaving the screen aborts the last. An answer whose signal was aborted is nobody's any more.
 */
export function useNewest() {
  const newest = useRef<AbortController | null>(null);
  const stop = () => newest.current?.abort();
  useEffect(() => () => newest.current?.abort(), []);
  return {
    stop,
    begin(): AbortSignal {
      stop();
      newest.current = new AbortController();
      return newest.current.signal;
    },
  };
}
