import { useInsertionEffect, useRef } from 'react';

let isRendered = true;

/** To be called after typed text was passed on. */
export function noteTyping() {
  isRendered = false;
  queueMicrotask(() => {
    isRendered = true;
  });
}

/**
 * A busy phone delivers the last letter and the press after it together, without a render between
 * them. The press then waits for the render, so that its handler knows the whole text.
 */
export function useAfterTyping<Event>(handler: ((event: Event) => void) | null | undefined) {
  const latest = useRef(handler);
  useInsertionEffect(() => {
    latest.current = handler;
  });
  return (event: Event) => {
    if (isRendered) handler?.(event);
    else queueMicrotask(() => latest.current?.(event));
  };
}
