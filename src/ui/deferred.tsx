import { type PropsWithChildren, useDeferredValue } from 'react';

/** Nobody waits for what is further down: it is drawn after what stands above it can be seen. */
export function Deferred({ children }: PropsWithChildren) {
  return useDeferredValue(true, false) ? children : null;
}
