import { connect } from './browser-sqlite.web';
import { openOnce } from './connection';
import type { WorkerRequest, WorkerResponse } from './messages';
import { RECORD_FILE } from './types';

/** Runs SQLite in a worker: browsers allow synchronous file access nowhere else. */
const { open } = openOnce(connect);

// Opens the database before the first request, which reports the error if this fails.
open(RECORD_FILE).catch(() => undefined);

async function handle({ file, operation, args }: WorkerRequest): Promise<unknown> {
  const database = await open(file);
  const run: (...args: never[]) => Promise<unknown> = database[operation];
  return run(...(args as never[]));
}

self.addEventListener('message', ({ data }: MessageEvent<WorkerRequest>) => {
  const { id } = data;
  const respond = (response: WorkerResponse) => self.postMessage(response);
  handle(data).then(
    (result) => respond({ id, result }),
    (reason: unknown) =>
      respond({ id, error: reason instanceof Error ? reason.message : String(reason) }),
  );
});
