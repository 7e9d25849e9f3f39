export { yieldToEvents as yieldSleepWork } from '@/platform/yield-to-events';

export class SleepOperationTimeoutError extends Error {
  override readonly name = 'SleepOperationTimeoutError';
  constructor() {
    super('Sleep operation timed out');
  }
}

class SleepOperationBusyError extends Error {
  override readonly name = 'SleepOperationBusyError';
  constructor() {
    super('Sleep operation is still running');
  }
}

const isWait = (ms: number) => Number.isFinite(ms) && ms > 0;

const STEP_MS = 1000;

/**
 * Rejects after `ms`. The work itself goes on. Counts in short steps, since a phone may suspend the
 * application for minutes, and the work with it: on return, a single timer would fire at once.
 */
export function waitForSleepOperation<Result>(work: Promise<Result>, ms: number): Promise<Result> {
  return new Promise((resolve, reject) => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const giveUp = () => reject(new SleepOperationTimeoutError());
    const wait = (left: number) => {
      const next = () => (left > STEP_MS ? wait(left - STEP_MS) : giveUp());
      timer = setTimeout(next, Math.min(left, STEP_MS));
    };
    if (isWait(ms)) wait(ms);
    else giveUp();
    work.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

/**
 * Limits native calls that may hang. A call that timed out keeps its place until it settles, so that
 * never more than `maximum` run at once.
 */
export class SleepOperationPool<Result> {
  private readonly pending = new Map<string, Promise<Result>>();

  constructor(private readonly maximum: number) {}

  /** Callers with the same key share one run. `onLateResult` gets a result that comes after the timeout. */
  async run(
    key: string,
    work: () => Promise<Result>,
    ms: number,
    onLateResult?: (result: Result) => unknown,
  ): Promise<Result> {
    const running = this.pending.get(key);
    if (running) return running;
    if (!isWait(ms)) throw new SleepOperationTimeoutError();
    if (this.pending.size >= this.maximum) throw new SleepOperationBusyError();

    const outcome = Promise.resolve().then(work);
    // Attached first, so that the place is free before any caller is notified.
    const leave = () => this.pending.delete(key);
    outcome.then(leave, leave);
    const answer = waitForSleepOperation(outcome, ms);
    this.pending.set(key, answer);
    let isLate = false;
    answer.catch(() => {
      isLate = true;
    });
    outcome.then((result) => (isLate ? onLateResult?.(result) : undefined)).catch(() => undefined);
    return answer;
  }
}
