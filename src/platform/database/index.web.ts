import type { Answer, Question } from './messages';
import { type Database, type DatabaseFacility, DatabaseInUseError } from './types';

declare global {
  interface Window {
    /** The built page starts it before any other script has arrived: see tools/page-parts.ts. */
    databaseWorker?: Worker;
  }
}

const PATIENCE_MS = 1000;

/** The browser lends its private files to one tab at a time; the lock says so before it fails. */
function holdFiles(): Promise<void> {
  // A page that was just closed or reloaded may keep the lock for another moment.
  const signal = AbortSignal.timeout(PATIENCE_MS);
  return new Promise((resolve, reject) => {
    navigator.locks
      .request('ovra-database', { signal }, () => {
        resolve();
        // The page keeps the lock until it closes.
        return new Promise<never>(() => undefined);
      })
      .catch((error) =>
        reject(signal.aborted ? new DatabaseInUseError('Another tab holds the database') : error),
      );
  });
}

type Waiting = { resolve(result: unknown): void; reject(reason: Error): void };

function startWorker() {
  const worker = window.databaseWorker ?? new Worker(new URL('./worker', window.location.href));
  window.databaseWorker = undefined;
  const waiting = new Map<number, Waiting>();
  let asked = 0;

  function disappoint(reason: Error) {
    for (const { reject } of waiting.values()) reject(reason);
    waiting.clear();
  }
  worker.addEventListener('message', ({ data }: MessageEvent<Answer>) => {
    const asker = waiting.get(data.id);
    waiting.delete(data.id);
    if ('error' in data) asker?.reject(new Error(data.error));
    else asker?.resolve(data.result);
  });
  worker.addEventListener('error', ({ message }) => disappoint(new Error(message)));

  // The worker takes the files while the page learns whether it may have them.
  holdFiles().catch((reason) => {
    worker.terminate();
    running = undefined;
    disappoint(reason);
  });

  return function ask(question: Omit<Question, 'id'>): Promise<unknown> {
    asked += 1;
    const id = asked;
    return new Promise((resolve, reject) => {
      waiting.set(id, { resolve, reject });
      worker.postMessage({ id, ...question } satisfies Question);
    });
  };
}

let running: ReturnType<typeof startWorker> | undefined;

/** The worker answers in the order of the questions, and keeps a batch together. */
export const database: DatabaseFacility = {
  async open(file) {
    running ??= startWorker();
    const ask = running;
    const run =
      <Result>(operation: keyof Database) =>
      (...given: unknown[]) =>
        ask({ file, operation, given }) as Promise<Result>;
    // Whether it can be opened is heard with the first answer: nobody has to wait twice.
    return {
      execute: run('execute'),
      run: run('run'),
      all: run('all'),
      first: run('first'),
      batch: run('batch'),
    };
  },
};
