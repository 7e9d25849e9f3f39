import type { DatabaseFacility } from './types';

/** SQLite's own words for it, on a phone and in a browser. */
const FULL = /database or disk is full/;

/** Some writes still find room while others fail: whoever was told needs no second word at once. */
const SILENT_AFTERWARDS_MS = 10 * 60 * 1000;
let toldAt = Number.NEGATIVE_INFINITY;
const listeners = new Set<() => void>();

/** Tells when there is no room for what was to be written. */
export function onFullDisk(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

function notice(error: unknown): never {
  const now = performance.now();
  if (FULL.test(String(error)) && now - toldAt > SILENT_AFTERWARDS_MS) {
    toldAt = now;
    for (const listener of listeners) listener();
  }
  throw error;
}

export function noticingFullDisk(facility: DatabaseFacility): DatabaseFacility {
  return {
    async open(name) {
      const database = await facility.open(name);
      return {
        ...database,
        run: (text, params) => database.run(text, params).catch(notice),
        batch: (statements) => database.batch(statements).catch(notice),
      };
    },
  };
}
