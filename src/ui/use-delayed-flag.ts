import { useEffect, useState } from 'react';

const DELAY_MS = 250;

/**
 * True once `isOn` has been true for a moment, so that loading states do not flicker for quick
 * work. With `initially`, it is true at once on the first render.
 */
export function useDelayedFlag(isOn = true, initially = false): boolean {
  const [isDelayed, setDelayed] = useState(isOn && initially);
  useEffect(() => {
    if (!isOn) return;
    const timer = setTimeout(() => setDelayed(true), DELAY_MS);
    return () => {
      clearTimeout(timer);
      setDelayed(false);
    };
  }, [isOn]);
  return isOn && isDelayed;
}
