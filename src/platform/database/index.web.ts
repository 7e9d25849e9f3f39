import { reportingFullDisk } from './full-disk';
import type { WorkerRequest, WorkerResponse } from './messages';
import { type Database, DatabaseInUseError, type IsReplaceable } from './types';

declare global {
  interface Window {
    /** Started by tools/preload.ts, before the page's scripts have loaded. */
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
        // Holds the lock until the page closes.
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
  worker.addEventListener('message', ({ data }: MessageEvent<WorkerResponse>) => {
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

/** Only in a browser that has no private file system, and so never a database. */
export const isReplaceable: IsReplaceable = async () => {
  try {
    await navigator.storage.getDirectory();
    return false;
  } catch {
    return true;
  }
};
