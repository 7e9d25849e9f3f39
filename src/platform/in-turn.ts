/** Creates a queue: its tasks run one at a time, in the order of the calls, also after a failure. */
export function oneAtATime() {
  let last: Promise<unknown> = Promise.resolve();

  return function inTurn<Result>(task: () => Promise<Result>): Promise<Result> {
    const outcome = last.then(task);
    last = outcome.catch(() => undefined);
    return outcome;
  };
}

/**
 * A queue for tasks that supersede each other, such as saving a configuration. Each task can ask
 * `isNewest`, and stop once a newer one is waiting.
 */
export function newestWins() {
  const inTurn = oneAtATime();
  let newest = 0;

  return function replace<Result>(
    task: (isNewest: () => boolean) => Promise<Result>,
  ): Promise<Result> {
    newest += 1;
    const id = newest;
    return inTurn(() => task(() => id === newest));
  };
}
