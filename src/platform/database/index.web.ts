import { reportingFullDisk } from './full-disk';
import type { WorkerRequest, WorkerResponse } from './messages';
import { type Database, DatabaseInUseError } from './types';

declare global {
  interface Window {
    /** Started by tools/preload.ts, before the page's scripts have loaded. */
    databaseWorker?: Worker;
  }
}

const LOCK_TIMEOUT_MS = 1000;

/** Only one tab at a time can open the database files. The lock tells whether another tab has them. */
function lockFiles(): Promise<void> {
  // A tab that was just closed or reloaded holds the lock a moment longer.
  const signal = AbortSignal.timeout(LOCK_TIMEOUT_MS);
  return new Promise((resolve, reject) => {
    navigator.locks
      .request('ovra-database', { signal }, () => {
        resolve();
        // Holds the lock until the page closes.
        return new Promise<never>(() => undefined);
      })
      .catch((error) =>
        reject(signal.aborted ? new DatabaseInUseError('Another tab holds the database') : error),
      );
  });
}

type Pending = { resolve(result: unknown): void; reject(reason: Error): void };

function startWorker() {
  const worker = window.databaseWorker ?? new Worker(new URL('./worker', window.location.href));
  window.databaseWorker = undefined;
  const pending = new Map<number, Pending>();
  let lastId = 0;

  function rejectAll(reason: Error) {
    for (const { reject } of pending.values()) reject(reason);
    pending.clear();
  }
  worker.addEventListener('message', ({ data }: MessageEvent<WorkerResponse>) => {
    const request = pending.get(data.id);
    pending.delete(data.id);
    if ('error' in data) request?.reject(new Error(data.error));
    else request?.resolve(data.result);
  });
  worker.addEventListener('error', ({ message }) => rejectAll(new Error(message)));

  // In parallel with the worker, which is opening the files already.
  lockFiles().catch((reason) => {
    worker.terminate();
    running = undefined;
    rejectAll(reason);
  });

  return function send(request: Omit<WorkerRequest, 'id'>): Promise<unknown> {
    lastId += 1;
    const id = lastId;
    return new Promise((resolve, reject) => {
      pending.set(id, { resolve, reject });
      worker.postMessage({ id, ...request } satisfies WorkerRequest);
    });
  };
}

let running: ReturnType<typeof startWorker> | undefined;

/** Forwards every operation to the worker, which runs them in the order of the calls. */
export const database = reportingFullDisk({
  async open(file) {
    running ??= startWorker();
    const send = running;
    const run =
      <Result>(operation: keyof Database) =>
      (...args: unknown[]) =>
        send({ file, operation, args }) as Promise<Result>;
    // Does not wait until the file is open: if that fails, the first operation rejects.
    return {
      execute: run('execute'),
      run: run('run'),
      all: run('all'),
      first: run('first'),
      batch: run('batch'),
    };
  },
});
