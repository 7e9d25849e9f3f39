const POLL_MS = 60_000;
/** What changes together is sent together. */
const SOONEST_MS = 2000;
const BETWEEN_PASSES_MS = 15_000;
const AFTER_A_FAILURE_MS = 30_000;

/** "quiet" when there was nothing to tell, and so nobody was asked. */
export type Outcome = 'quiet' | 'done' | 'failed';

/**
 * Lets passes run one at a time, from now until `stop`: after each request, once a minute, and again
 * after a failure. Requests that come close together share a pass; one that comes during a pass gets
 * the next, since that may be past what has changed.
 */
export function startPasses(pass: (afresh: boolean) => Promise<Outcome>) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isOver = false;
  let isRunning = false;
  let isWanted = false;
  let isWantedAfresh = false;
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

    const outcome = await pass(afresh).catch((): Outcome => 'failed');
    if (isOver) return;
    isRunning = false;
    for (const resolve of waiting.splice(0, served)) resolve();
    if (outcome !== 'quiet') notBefore = startedAt + BETWEEN_PASSES_MS;
    if (outcome === 'failed') {
      notBefore = Math.max(notBefore, Date.now() + AFTER_A_FAILURE_MS);
      isWanted = true;
    }
    schedule();
  }

  function schedule() {
    if (timer !== undefined || isRunning || !isWanted) return;
    // It is never further away, unless somebody has set the clock back.
    const wait = Math.min(notBefore - Date.now(), AFTER_A_FAILURE_MS);
    timer = setTimeout(run, Math.max(SOONEST_MS, wait));
  }

  /**
   * Resolves when a pass that began after this call has ended, however it ended, or when all is over.
   * With `afresh`, the pass is to rely on nothing that it knows from before.
   */
  function request({ afresh = false } = {}): Promise<void> {
    if (isOver) return Promise.resolve();
    isWanted = true;
    isWantedAfresh ||= afresh;
    const served = new Promise<void>((resolve) => waiting.push(resolve));
    schedule();
    return served;
  }

  const poll = setInterval(request, POLL_MS);
  request();

  return {
    request,
    stop() {
      isOver = true;
      clearTimeout(timer);
      clearInterval(poll);
      for (const resolve of waiting) resolve();
      waiting = [];
    },
  };
}
