import { startTransition, useEffect, useState } from 'react';

/** More than a phone's window holds. */
const AT_ONCE = 4;
/** Leaves the screen to whatever else it has to do. */
const PAUSE_MS = 50;

/**
 * A long list that lies below what is seen first comes little by little, so that nobody waits for
 * it. `about` is what it was asked for: somebody who asks again looks at it, and has its beginning
 * at once.
 */
export function useGradually<Item>(items: readonly Item[], about: unknown): readonly Item[] {
  const [drawn, setDrawn] = useState({ about, count: 0 });
  const count = drawn.about === about ? drawn.count : AT_ONCE;
  useEffect(() => {
    if (count >= items.length) return;
    const drawMore = () => setDrawn({ about, count: count + AT_ONCE });
    const timer = setTimeout(() => startTransition(drawMore), PAUSE_MS);
    return () => clearTimeout(timer);
  }, [about, count, items.length]);
  return items.slice(0, count);
}
