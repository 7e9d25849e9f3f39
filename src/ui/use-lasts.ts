import { useEffect, useState } from 'react';

const BRIEF_MS = 250;

/**
 * Whether a wait is worth telling of: most end before an eye has moved. With `fromBefore`, what was
 * so when it was first drawn counts as having lasted.
 */
export function useLasts(isSo = true, fromBefore = false): boolean {
  const [lasts, setLasts] = useState(isSo && fromBefore);
  useEffect(() => {
    if (!isSo) return;
    const timer = setTimeout(() => setLasts(true), BRIEF_MS);
    return () => {
      clearTimeout(timer);
      setLasts(false);
    };
  }, [isSo]);
  return isSo && lasts;
}
