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

/** Rejects after `ms`. The work itself goes on. */
export function waitForSleepOperation<Result>(work: Promise<Result>, ms: number): Promise<Result> {
  return new Promise((resolve, reject) => {
    const giveUp = () => reject(new SleepOperationTimeoutError());
    if (!isWait(ms)) giveUp();
    const timer = isWait(ms) ? setTimeout(giveUp, ms) : undefined;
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
