import { startTransition, useEffect, useState } from 'react';

/** More than a phone's window holds. */
const AT_ONCE = 4;

/**
 * The first items of a long list at once, and the others little by little, so that nobody waits for
 * what cannot be seen yet. `about` is what the list was asked for: another question begins anew.
 */
export function useGradually<Item>(items: readonly Item[], about: unknown): readonly Item[] {
  const [drawn, setDrawn] = useState({ about, count: AT_ONCE });
  const count = drawn.about === about ? drawn.count : AT_ONCE;
  useEffect(() => {
    if (count >= items.length) return;
    startTransition(() => setDrawn({ about, count: count + AT_ONCE }));
  }, [about, count, items.length]);
  return items.slice(0, count);
}
