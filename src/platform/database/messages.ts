import type { Database } from './types';

/** What a page asks the worker that runs its database. */
export type Question = {
  id: number;
  file: string;
  operation: keyof Database;
  given: readonly unknown[];
};

export type Answer = { id: number } & ({ result: unknown } | { error: string });
