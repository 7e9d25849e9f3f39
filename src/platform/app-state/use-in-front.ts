import { useSyncExternalStore } from 'react';
import { appState } from '.';

/** Whether the application is in the foreground. */
export function useInFront(): boolean {
  return useSyncExternalStore(appState.subscribe, () => appState.current() !== 'background');
}
