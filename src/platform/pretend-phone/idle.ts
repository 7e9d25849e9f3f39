import { isDatabaseBusy } from '../database/index.web';

/** Long enough for timers without a delay, by which long work lets the page draw. */
const TURN_MS = 5;

function afterOtherTasks(delay: number): Promise<void> {
  // Safari has no scheduler.
  if (!globalThis.scheduler) return new Promise((resolve) => setTimeout(resolve, delay));
  return scheduler.postTask(() => undefined, { priority: 'background', delay });
}

/** Resolves when no task of the page waits for its turn and the database has answered everything. */
export async function untilIdle(delay = TURN_MS) {
  do await afterOtherTasks(delay);
  while (isDatabaseBusy());
}
