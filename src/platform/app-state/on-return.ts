import { appState } from '.';

/** Runs the work now and whenever the application returns to the foreground, until unsubscribed. */
export function nowAndOnReturn(work: () => void): () => void {
  work();
  return appState.subscribe((state) => {
    if (state === 'active') work();
  });
}
