import { logFailure } from '@/platform/log-failure';

const POLL_MS = 60_000;
/** Changes within this time are sent together. */
const SOONEST_MS = 2000;
const BETWEEN_SYNCS_MS = 15_000;
const AFTER_A_FAILURE_MS = 30_000;

/** "unchanged": there was nothing to send, and the server was not contacted. */
export type SyncOutcome = 'unchanged' | 'done' | 'failed';

/**
 * Runs one sync at a time until the signal is aborted: after each request, once a minute, and again
 * after a failure. Requests in quick succession share a sync. A request during a sync starts
 * another one afterwards, since the running sync may have missed the change.
 */
export function scheduleSyncs(sync: (force: boolean) => Promise<SyncOutcome>, signal: AbortSignal) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isRunning = false;
  let isWanted = false;
  let isForced = false;
  let isUrgent = false;
  let notBefore = Number.NEGATIVE_INFINITY;
  let waiters: (() => void)[] = [];

  async function run() {
    timer = undefined;
    const startedAt = Date.now();
    const waiterCount = waiters.length;
    const force = isForced;
    isRunning = true;
    isWanted = false;
    isForced = false;
    isUrgent = false;

    const outcome = await sync(force).catch((reason: unknown): SyncOutcome => {
      if (!signal.aborted) logFailure('synchronizing group sharing')(reason);
      return 'failed';
    });
    if (signal.aborted) return;
    isRunning = false;
    for (const resolve of waiters.splice(0, waiterCount)) resolve();
    if (outcome !== 'unchanged') notBefore = startedAt + BETWEEN_SYNCS_MS;
    if (outcome === 'failed') {
      notBefore = Math.max(notBefore, Date.now() + AFTER_A_FAILURE_MS);
      isWanted = true;
    }
    schedule();
  }

  function schedule() {
    if (isRunning || !isWanted || (timer !== undefined && !isUrgent)) return;
    clearTimeout(timer);
    // Longer waits only result from a clock that was set back.
    const wait = Math.min(notBefore - Date.now(), AFTER_A_FAILURE_MS);
    timer = setTimeout(run, isUrgent ? 0 : Math.max(SOONEST_MS, wait));
  }

  /**
   * Resolves when a sync that began after this call has ended, successfully or not, or when the
   * signal is aborted. `force` ignores what earlier syncs have sent. `atOnce` skips the waiting
   * time, as for something that was just hidden.
   */
  function requestSync({ force = false, atOnce = false } = {}): Promise<void> {
    if (signal.aborted) return Promise.resolve();
    isWanted = true;
    isForced ||= force;
    isUrgent ||= atOnce;
    const ended = new Promise<void>((resolve) => waiters.push(resolve));
    schedule();
    return ended;
  }

  const poll = setInterval(requestSync, POLL_MS);
  signal.addEventListener('abort', () => {
    clearTimeout(timer);
    clearInterval(poll);
    for (const resolve of waiters) resolve();
    waiters = [];
  });
  requestSync();

  return requestSync;
}
