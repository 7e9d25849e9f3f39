const POLL_MS = 60_000;
/** What changes together is sent together. */
const SOONEST_MS = 2000;
const BETWEEN_SYNCS_MS = 15_000;
const AFTER_A_FAILURE_MS = 30_000;

/** "quiet" when there was nothing to send, and so nobody was asked. */
export type SyncOutcome = 'quiet' | 'done' | 'failed';

/**
 * LatestTask syncs one at a time until the signal ends: after each request, once a minute, and again after
 * a failure. Requests that come close together share a sync; one that comes during a sync gets the
 * next, since that may be past what has changed.
 */
export function scheduleSyncs(
  sync: (afresh: boolean) => Promise<SyncOutcome>,
  signal: AbortSignal,
) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isRunning = false;
  let isWanted = false;
  let isWantedAfresh = false;
  let isUrgent = false;
  let notBefore = Number.NEGATIVE_INFINITY;
  let waiting: (() => void)[] = [];

  async function run() {
    timer = undefined;
    const startedAt = Date.now();
    const served = waiting.length;
    const afresh = isWantedAfresh;
    isRunning = true;
    isWanted = false;
    isWantedAfresh = false;
    isUrgent = false;

    const outcome = await sync(afresh).catch((): SyncOutcome => 'failed');
    if (signal.aborted) return;
    isRunning = false;
    for (const resolve of waiting.splice(0, served)) resolve();
    if (outcome !== 'quiet') notBefore = startedAt + BETWEEN_SYNCS_MS;
    if (outcome === 'failed') {
      notBefore = Math.max(notBefore, Date.now() + AFTER_A_FAILURE_MS);
      isWanted = true;
    }
    schedule();
  }

  function schedule() {
    if (isRunning || !isWanted || (timer !== undefined && !isUrgent)) return;
    clearTimeout(timer);
    // It is never further away, unless somebody has set the clock back.
    const wait = Math.min(notBefore - Date.now(), AFTER_A_FAILURE_MS);
    timer = setTimeout(run, isUrgent ? 0 : Math.max(SOONEST_MS, wait));
  }

  /**
   * Resolves when a sync that began after this call has ended, however it ended, or with the signal.
   * With `afresh`, the sync is to rely on nothing that it knows from before. With `atOnce` it waits
   * for nothing but a sync that is running: whoever hides something wants it hidden now.
   */
  function request({ afresh = false, atOnce = false } = {}): Promise<void> {
    if (signal.aborted) return Promise.resolve();
    isWanted = true;
    isWantedAfresh ||= afresh;
    isUrgent ||= atOnce;
    const served = new Promise<void>((resolve) => waiting.push(resolve));
    schedule();
    return served;
  }

  const poll = setInterval(request, POLL_MS);
  signal.addEventListener('abort', () => {
    clearTimeout(timer);
    clearInterval(poll);
    for (const resolve of waiting) resolve();
    waiting = [];
  });
  request();

  return request;
}
