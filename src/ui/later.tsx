import { type PropsWithChildren, useDeferredValue } from 'react';

/** Draws what is further down once the first view can be seen. */
export function Later({ children }: PropsWithChildren) {
  return useDeferredValue(true, false) ? children : null;
}
