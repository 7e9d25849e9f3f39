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

/** Ends the wait, not the work. */
export function waitForSleepOperation<Result>(work: Promise<Result>, ms: number): Promise<Result> {
  return new Promise((resolve, reject) => {
    const giveUp = () => reject(new SleepOperationTimeoutError());
    if (!isWait(ms)) giveUp();
    const timer = isWait(ms) ? setTimeout(giveUp, ms) : undefined;
    work.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

/** Gives the screen its turn in the middle of long work. */
export const yieldSleepWork = () => new Promise<void>((resolve) => setTimeout(resolve));

/**
 * Bounds work of the phone that may hang. What nobody waits for any more keeps its place until it
 * has really ended, so that no more than the maximum ever run at once.
 */
export class SleepOperationPool<Result> {
  private readonly pending = new Map<string, Promise<Result>>();

  constructor(private readonly maximum: number) {}

  /** Callers of the same key share one run. `onLateResult` gets what nobody waited for. */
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
    // First of all, so that whoever hears of the end finds the place free.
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
