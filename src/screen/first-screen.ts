import { useEffect, useSyncExternalStore } from 'react';

/** A screen that reads nothing tells of nothing. */
const LONGEST_WAIT_MS = 400;

let stands = false;
const watchers = new Set<() => void>();

function stand() {
  if (stands) return;
  stands = true;
  for (const watcher of watchers) watcher();
}

let awaited = 0;

/** Once the first screen has read everything and painted it, nobody waits for anything any more. */
export function tellOfReading(reading: Promise<unknown>) {
  if (stands) return;
  const end = () => {
    awaited -= 1;
    if (awaited === 0) requestAnimationFrame(() => setTimeout(stand));
  };
  awaited += 1;
  reading.then(end, end);
}

function watch(watcher: () => void) {
  watchers.add(watcher);
  return () => watchers.delete(watcher);
}

/** False while the person still waits for the first screen: what can wait itself, waits until then. */
export function useFirstScreen(ready: boolean): boolean {
  useEffect(() => {
    if (!ready || stands) return;
    const timer = setTimeout(stand, LONGEST_WAIT_MS);
    return () => clearTimeout(timer);
  }, [ready]);
  return useSyncExternalStore(watch, () => stands);
}
