import type { Database } from './types';

/** A call from the page to the worker that runs the database. */
export type WorkerRequest = {
  id: number;
  file: string;
  operation: keyof Database;
  args: readonly unknown[];
};

export type WorkerResponse = { id: number } & ({ result: unknown } | { error: string });
