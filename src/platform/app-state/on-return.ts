import { appState } from '.';

/** Runs the work whenever the application returns to the foreground, until unsubscribed. */
export const onReturn = (work: () => void): (() => void) =>
  appState.subscribe((state) => {
    if (state === 'active') work();
  });

/** Runs the work now, too. */
export function nowAndOnReturn(work: () => void): () => void {
  work();
  return onReturn(work);
}
