import { useSyncExternalStore } from 'react';
import { appState } from '.';

/** Whether the application can be seen now. */
export function useInFront(): boolean {
  return useSyncExternalStore(appState.subscribe, () => appState.current() !== 'background');
}
