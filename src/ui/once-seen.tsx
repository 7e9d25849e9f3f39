import { type PropsWithChildren, useDeferredValue } from 'react';

/** Nobody waits for what is further down: it is drawn after what stands above it can be seen. */
export function OnceSeen({ children }: PropsWithChildren) {
  const isSeen = useDeferredValue(true, false);
  return isSeen ? children : null;
}
