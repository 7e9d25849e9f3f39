import { useState } from 'react';
import { useAction } from '@/screen/use-action';

/**
 * A `useAction` that needs a confirmation: `ask` opens the question, `run` is the answer. The
 * question closes when the work ends; with `staysOpen` it stays, so that a failed one can be tried
 * again.
 */
export function useConfirmedAction<Args extends unknown[], Result>(
  work: (...args: Args) => Promise<Result>,
  { staysOpen = false } = {},
) {
  const [isAsking, setAsking] = useState(false);
  const { run, running, result, failure, forget } = useAction((...args: Args) =>
    work(...args).finally(() => setAsking(staysOpen)),
  );
  const isRunning = running !== null;
  return {
    isAsking,
    isRunning,
    result,
    failure,
    run,
    ask() {
      forget();
      setAsking(true);
    },
    cancel: () => setAsking(false),
    /** A question, a pending action or a result has to stay visible. */
    isUnsettled: isAsking || isRunning || result !== null || failure !== null,
  };
}

export type ConfirmedAction<Args extends unknown[], Result> = ReturnType<
  typeof useConfirmedAction<Args, Result>
>;
