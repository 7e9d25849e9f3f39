import { appState } from '.';

/** Does this now, and each time somebody comes back. Returns a function that stops it. */
export function nowAndOnReturn(work: () => void): () => void {
  work();
  return appState.subscribe((state) => {
    if (state === 'active') work();
  });
}
