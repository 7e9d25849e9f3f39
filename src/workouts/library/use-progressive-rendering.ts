import { startTransition, useEffect, useState } from 'react';

/** More than fits on a phone's screen. */
const BATCH_SIZE = 4;
/** Leaves time for input and other rendering between two batches. */
const PAUSE_MS = 50;

/**
 * Renders a long list in batches, so that it doesn't block the first paint. A change of `resetKey`
 * starts again with the first batch.
 */
export function useProgressiveRendering<Item>(
  items: readonly Item[],
  resetKey: unknown,
): readonly Item[] {
  const [rendered, setRendered] = useState({ resetKey, count: 0 });
  const count = rendered.resetKey === resetKey ? rendered.count : BATCH_SIZE;
  useEffect(() => {
    if (count >= items.length) return;
    const renderMore = () => setRendered({ resetKey, count: count + BATCH_SIZE });
    const timer = setTimeout(() => startTransition(renderMore), PAUSE_MS);
    return () => clearTimeout(timer);
  }, [resetKey, count, items.length]);
  return items.slice(0, count);
}
