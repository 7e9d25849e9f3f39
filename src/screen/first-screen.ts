import { useEffect, useSyncExternalStore } from 'react';

/** When the first screen loads no data, it counts as shown after this time. */
const LONGEST_WAIT_MS = 400;

let isShown = false;
const listeners = new Set<() => void>();

function setShown() {
  if (isShown) return;
  isShown = true;
  for (const listener of listeners) listener();
}

let pendingReads = 0;

/** Called with each load of data: the first screen is shown once all are complete and painted. */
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

/** False until the first screen is shown with its data: background work waits for that. */
export function useIsFirstScreenShown(ready: boolean): boolean {
  useEffect(() => {
    if (!ready || isShown) return;
    const timer = setTimeout(setShown, LONGEST_WAIT_MS);
    return () => clearTimeout(timer);
  }, [ready]);
  return useSyncExternalStore(subscribe, () => isShown);
}
