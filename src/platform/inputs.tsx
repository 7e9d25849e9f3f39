import { useInsertionEffect, useRef, useSyncExternalStore } from 'react';

let inputs = 0;
let isRendered = true;
const roots = new Set<() => void>();
const waiting: (() => void)[] = [];

function subscribe(render: () => void) {
  roots.add(render);
  return () => void roots.delete(render);
}

/** Renders after each input. Stands once in the root of the application. */
export function InputRendering() {
  useSyncExternalStore(subscribe, () => inputs);
  return null;
}

/**
 * To be called with each input that is handled, so that the next one knows what it has changed. React
 * renders a change of an external store in a microtask, together with every other pending change.
 */
export function noteInput() {
  inputs += 1;
  for (const render of roots) render();
  if (!isRendered) return;
  isRendered = false;
  queueMicrotask(() => {
    isRendered = true;
    waiting.shift()?.();
  });
}

/**
 * A busy phone delivers several inputs together, without a render between them. Each then waits for
 * the one before it to be rendered, and gets the newest handler. Like a touch on a view that was
 * removed, it does nothing if the control is gone by then. If the control is merely disabled by then, the
 * press counts: "recording off" disables "good night" while it is saved, and the night would be lost.
 */
export function useInput<Input>(handler: ((input: Input) => void) | null | undefined) {
  const latest = useRef(handler);
  useInsertionEffect(() => {
    latest.current = handler;
    return () => {
      latest.current = null;
    };
  });
  return (input: Input) => {
    const handle = () => {
      latest.current?.(input);
      // Afterwards, so that an action that waits for nothing has ended before the next input.
      noteInput();
    };
    if (isRendered) handle();
    else waiting.push(handle);
  };
}
