import { MINUTE_MS } from '@/platform/time-units';
import type { DatabaseFacility } from './types';

/** SQLite's message, on phones and in browsers. */
const DISK_FULL = /database or disk is full/;

/** On a full disk many writes fail in a row; one warning is enough for all of them. */
const WARNING_INTERVAL_MS = 10 * MINUTE_MS;
let warnedAt = Number.NEGATIVE_INFINITY;
const listeners = new Set<() => void>();

/** Calls the listener when a write failed because the disk is full. Returns the unsubscriber. */
export function onFullDisk(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

function reportIfFull(error: unknown): never {
  const now = performance.now();
  const isDue = listeners.size > 0 && now - warnedAt > WARNING_INTERVAL_MS;
  if (isDue && DISK_FULL.test(String(error))) {
    warnedAt = now;
    for (const listener of listeners) listener();
  }
  throw error;
}

export function reportingFullDisk(facility: DatabaseFacility): DatabaseFacility {
  return {
    async open(name) {
      const database = await facility.open(name);
      return {
        ...database,
        run: (text, params) => database.run(text, params).catch(reportIfFull),
        batch: (statements) => database.batch(statements).catch(reportIfFull),
      };
    },
  };
}
