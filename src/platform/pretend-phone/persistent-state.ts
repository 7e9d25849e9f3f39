import type { z } from 'zod';

const listeners = new Set<() => void>();

/** Calls the listener after every change, so that the page can redraw the phone. */
export function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

export function notifyChange() {
  for (const listener of listeners) listener();
}

const resets = new Set<() => void>();

/** Registers what resets a facility's in-memory state when `resetAll` is called. */
export const onReset = (reset: () => void) => resets.add(reset);

/** Resets the whole phone. Runs after every test. */
export function resetAll() {
  for (const reset of resets) reset();
  notifyChange();
}

/**
 * A facility's state. It is saved in local storage, since a real phone keeps it while the application is
 * closed. In tests without a page it stays in memory.
 */
export function persistentState<T>(name: string, schema: z.ZodType<T>, initial: NoInfer<T>) {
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
      // Parsed again, so that values that JSON can't hold are missing at once, not only after a reload.
      value = schema.parse(JSON.parse(text));
      notifyChange();
    },
  };
}
