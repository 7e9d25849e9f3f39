import { useEffect, useState } from 'react';

const BRIEF_MS = 250;

/**
 * True once something has been on for a moment: most waits end before an eye has moved, and showing
 * them would only flicker. With `initially`, what is on when it is first drawn is shown at once.
 */
export function useDelayedFlag(isOn = true, initially = false): boolean {
  const [lasts, setLasts] = useState(isOn && initially);
  useEffect(() => {
    if (!isOn) return;
    const timer = setTimeout(() => setLasts(true), BRIEF_MS);
    return () => {
      clearTimeout(timer);
      setLasts(false);
    };
  }, [isOn]);
  return isOn && lasts;
}
