import type { PropsWithChildren } from 'react';

/** A browser knows gestures by itself, and the phone's library is a fifth of the page. */
export function GestureRoot({ children }: PropsWithChildren) {
  return children;
}
