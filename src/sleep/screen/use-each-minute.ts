import { useSyncExternalStore } from 'react';
import { appState } from '@/platform/app-state';

const MINUTE_MS = 60_000;

/** Tells of every new minute. */
function follow(onChange: () => void) {
  let timer: ReturnType<typeof setTimeout>;
  const wait = () => {
    timer = setTimeout(
      () => {
        onChange();
        wait();
      },
      MINUTE_MS - (Date.now() % MINUTE_MS),
    );
  };
  wait();
  // Timers stand still while the phone sleeps.
  const stopWatching = appState.subscribe(onChange);
  return () => {
    clearTimeout(timer);
    stopWatching();
  };
}

/** What is said of the present minute: drawn anew only when it changes. */
export const useEachMinute = (tell: () => string): string => useSyncExternalStore(follow, tell);
