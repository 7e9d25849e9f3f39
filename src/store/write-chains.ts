import type { Store } from './types';

/** Tasks of one store and key run one after the other, in the order of the calls. */
function writeChains() {
  const chains = new WeakMap<Store, Map<string, Promise<void>>>();

  return function inTurn<Result>(
    store: Store,
    key: string,
    task: () => Promise<Result>,
  ): Promise<Result> {
    const tails = chains.get(store) ?? new Map<string, Promise<void>>();
    chains.set(store, tails);

    const outcome = (tails.get(key) ?? Promise.resolve()).then(task);
    const leave = () => {
      if (tails.get(key) === tail) tails.delete(key);
    };
    const tail: Promise<void> = outcome.then(leave, leave);
    tails.set(key, tail);
    return outcome;
  };
}

/**
 * Every write of several rows of one owner runs in here. It cannot be entered twice: a task that
 * waits for another task of its own owner waits for ever.
 */
export const withWorkoutOwnerLock = writeChains();

/** For writes that only have to keep out of their own kind's way, named by the key. */
export const serializeLocalWrite = writeChains();
