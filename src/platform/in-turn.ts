/** Creates a queue: its tasks run one at a time, in the order of the calls, also after a failure. */
export function oneAtATime() {
  let last: Promise<unknown> = Promise.resolve();

  return function inTurn<Result>(task: () => Promise<Result>): Promise<Result> {
    const outcome = last.then(task);
    last = outcome.catch(() => undefined);
    return outcome;
  };
}
