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

/** Some screen shows what it has read: once that is painted, nobody waits for anything any more. */
export function tellOfFirstScreen() {
  if (!stands) requestAnimationFrame(() => setTimeout(stand));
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
