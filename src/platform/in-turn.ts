/** Tasks run one after the other, in the order of the calls, whatever became of those before. */
export function oneAtATime() {
  let last: Promise<unknown> = Promise.resolve();

  return function inTurn<Result>(task: () => Promise<Result>): Promise<Result> {
    const outcome = last.then(task);
    last = outcome.catch(() => undefined);
    return outcome;
  };
}

/**
 * For what replaces all that was asked before, such as a configuration: a task is told whether it is
 * still the newest. One that no longer is has nothing left to do.
 */
export function newestWins(inTurn = oneAtATime()) {
  let newest = 0;

  return function replace<Result>(
    task: (isNewest: () => boolean) => Promise<Result>,
  ): Promise<Result> {
    newest += 1;
    const number = newest;
    return inTurn(() => task(() => number === newest));
  };
}
