import type { DatabaseFacility } from './types';

/** SQLite's own words for it, on a phone and in a browser. */
const FULL = /database or disk is full/;

let isFull = false;
const listeners = new Set<() => void>();

/** Tells once when nothing more can be written, and again only after something could be. */
export function onFullDisk(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

async function noticing<Result>(writing: Promise<Result>): Promise<Result> {
  try {
    const result = await writing;
    isFull = false;
    return result;
  } catch (error) {
    if (!isFull && FULL.test(String(error))) {
      isFull = true;
      for (const listener of listeners) listener();
    }
    throw error;
  }
}

export function noticingFullDisk(facility: DatabaseFacility): DatabaseFacility {
  return {
    async open(name) {
      const database = await facility.open(name);
      return {
        ...database,
        run: (text, params) => noticing(database.run(text, params)),
        batch: (statements) => noticing(database.batch(statements)),
      };
    },
  };
}
