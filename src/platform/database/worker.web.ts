import { connect } from './browser-sqlite.web';
import { openOnce } from './connection';
import type { Answer, Question } from './messages';
import { RECORD_FILE } from './types';

/** The database runs here, beside the page: only a worker may read files without waiting for them. */
const { open } = openOnce(connect);

// Begins before the page has anything to ask; who asks hears of a failure.
open(RECORD_FILE).catch(() => undefined);

async function answer({ file, operation, given }: Question): Promise<unknown> {
  const database = await open(file);
  const run: (...args: never[]) => Promise<unknown> = database[operation];
  return run(...(given as never[]));
}

self.addEventListener('message', ({ data }: MessageEvent<Question>) => {
  const { id } = data;
  const tell = (told: Answer) => self.postMessage(told);
  answer(data).then(
    (result) => tell({ id, result }),
    (reason: unknown) =>
      tell({ id, error: reason instanceof Error ? reason.message : String(reason) }),
  );
});
