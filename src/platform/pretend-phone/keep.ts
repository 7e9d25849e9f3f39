import type { z } from 'zod';

const watchers = new Set<() => void>();

/** Told of every change of the pretend phone, so that it can be drawn. Returns a way to stop. */
export function subscribe(watcher: () => void): () => void {
  watchers.add(watcher);
  return () => watchers.delete(watcher);
}

export function changed() {
  for (const watcher of watchers) watcher();
}

const resets = new Set<() => void>();

/** Registers how a facility forgets what it has in memory, for tests that start with a new phone. */
export const onReset = (reset: () => void) => resets.add(reset);

export function resetAll() {
  for (const reset of resets) reset();
  changed();
}

/**
 * One facility's state. A real phone remembers it while the application is closed, so it outlives a
 * reload of the page. Tests may run without a page; there it lives in memory.
 */
export function keep<T>(name: string, schema: z.ZodType<T>, initial: NoInfer<T>) {
  const key = `pretend-phone.${name}`;
  let value: T | undefined;

  function read(): T {
    try {
      return schema.parse(JSON.parse(globalThis.localStorage.getItem(key) ?? ''));
    } catch {
      return initial;
    }
  }

  onReset(() => {
    value = undefined;
    globalThis.localStorage?.removeItem(key);
  });

  return {
    get(): T {
      value ??= read();
      return value;
    },
    set(next: T) {
      const text = JSON.stringify(next);
      globalThis.localStorage?.setItem(key, text);
      // Read back, so that what cannot be stored is missing at once and not only after a reload.
      value = schema.parse(JSON.parse(text));
      changed();
    },
  };
}
