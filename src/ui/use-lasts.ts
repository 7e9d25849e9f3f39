import { useEffect, useState } from 'react';

const BRIEF_MS = 250;

/** Whether a wait is worth telling of: most end before an eye has moved. */
export function useLasts(isWaiting = true): boolean {
  const [lasts, setLasts] = useState(false);
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => setLasts(true), BRIEF_MS);
    return () => {
      clearTimeout(timer);
      setLasts(false);
    };
  }, [isWaiting]);
  return lasts;
}
