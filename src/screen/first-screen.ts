import { useEffect, useSyncExternalStore } from 'react';

/** For a first screen that reads nothing. */
const LONGEST_WAIT_MS = 400;

let isShown = false;
const listeners = new Set<() => void>();

function setShown() {
  if (isShown) return;
  isShown = true;
  for (const listener of listeners) listener();
}

let pendingReads = 0;

/** The first screen counts as shown once it has read everything and painted it. */
export function trackFirstScreenRead(read: Promise<unknown>) {
  if (isShown) return;
  const end = () => {
    pendingReads -= 1;
    if (pendingReads === 0) requestAnimationFrame(() => setTimeout(setShown));
  };
  pendingReads += 1;
  read.then(end, end);
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** False while the person still waits for the first screen: background work starts after it. */
export function useIsFirstScreenShown(ready: boolean): boolean {
  useEffect(() => {
    if (!ready || isShown) return;
    const timer = setTimeout(setShown, LONGEST_WAIT_MS);
    return () => clearTimeout(timer);
  }, [ready]);
  return useSyncExternalStore(subscribe, () => isShown);
}
