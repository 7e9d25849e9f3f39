/** Tasks run one after the other, in the order of the calls, whatever became of those before. */
export function oneAtATime() {
  let last: Promise<unknown> = Promise.resolve();

  return function inTurn<Result>(task: () => Promise<Result>): Promise<Result> {
    const outcome = last.then(task);
    last = outcome.catch(() => undefined);
    return outcome;
  };
}
