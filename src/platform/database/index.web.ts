import { noticingFullDisk } from './full-disk';
import type { Answer, Question } from './messages';
import { type Database, DatabaseInUseError } from './types';

declare global {
  interface Window {
    /** The built page starts it before any other script has arrived: see tools/preload.ts. */
    databaseWorker?: Worker;
  }
}

/** Longer than a page that was just closed or reloaded keeps the lock on a busy machine. */
const LOCK_TIMEOUT_MS = 3000;

/** The browser lends its private files to one tab at a time; the lock says so before it fails. */
function lockFiles(signal?: AbortSignal): Promise<void> {
  return new Promise((resolve, reject) => {
    navigator.locks
      .request('ovra-database', { signal }, () => {
        resolve();
        // The page keeps the lock until it closes.
        return new Promise<never>(() => undefined);
      })
      .catch((error) =>
        reject(signal?.aborted ? new DatabaseInUseError('Another tab holds the database') : error),
      );
  });
}

type Pending = { resolve(result: unknown): void; reject(reason: Error): void };

const pending = new Map<number, Pending>();

/** Lets the pretend phone wait until everything that was asked is answered. */
export const isDatabaseBusy = () => pending.size > 0;

function startWorker() {
  const worker = window.databaseWorker ?? new Worker(new URL('./worker', window.location.href));
  window.databaseWorker = undefined;
  let lastId = 0;
  let hasFiles = false;

  function rejectAll(reason: Error) {
    for (const { reject } of pending.values()) reject(reason);
    pending.clear();
  }
  worker.addEventListener('message', ({ data }: MessageEvent<Answer>) => {
    const request = pending.get(data.id);
    pending.delete(data.id);
    if ('error' in data) request?.reject(new Error(data.error));
    else {
      hasFiles = true;
      request?.resolve(data.result);
    }
  });
  worker.addEventListener('error', ({ message }) => rejectAll(new Error(message)));

  // The worker takes the files while the page learns whether it may have them.
  lockFiles(AbortSignal.timeout(LOCK_TIMEOUT_MS)).catch((reason) => {
    // No other tab has them, so the lock is only late. Without the worker, the page would hang.
    if (hasFiles) {
      void lockFiles();
      return;
    }
    worker.terminate();
    running = undefined;
    rejectAll(reason);
  });

  return function ask(question: Omit<Question, 'id'>): Promise<unknown> {
    lastId += 1;
    const id = lastId;
    return new Promise((resolve, reject) => {
      pending.set(id, { resolve, reject });
      worker.postMessage({ id, ...question } satisfies Question);
    });
  };
}

let running: ReturnType<typeof startWorker> | undefined;

/** The worker answers in the order of the questions, and keeps a batch together. */
export const database = noticingFullDisk({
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
});
