import { type PropsWithChildren, useDeferredValue } from 'react';

/** Renders its children after the first paint, so that the top of a screen appears sooner. */
export function Deferred({ children }: PropsWithChildren) {
  return useDeferredValue(true, false) ? children : null;
}
