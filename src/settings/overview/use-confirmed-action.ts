import { useState } from 'react';
import { useAction } from '@/screen/use-action';

/** What happens only after the person was asked whether they mean it. */
export function useConfirmedAction<Args extends unknown[], Result>(
  work: (...args: Args) => Promise<Result>,
) {
  const [isAsking, setAsking] = useState(false);
  const { run, running, result, failure, forget } = useAction((...args: Args) =>
    work(...args).finally(() => setAsking(false)),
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
    cancel() {
      forget();
      setAsking(false);
    },
    /** There is something to answer, to wait for or to read. */
    isUnsettled: isAsking || isRunning || result !== null || failure !== null,
  };
}

export type ConfirmedAction<Args extends unknown[], Result> = ReturnType<
  typeof useConfirmedAction<Args, Result>
>;
