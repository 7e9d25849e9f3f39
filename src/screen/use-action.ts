import { useCallback, useEffect, useRef, useState } from 'react';
import { appState } from '@/platform/app-state';
import { onReturn } from '@/platform/app-state/on-return';
import { MINUTE_MS } from '@/platform/time-units';

type Outcome<Args, Result> =
  | { kind: 'none' }
  | { kind: 'running'; args: Args }
  | { kind: 'done'; result: Result }
  | { kind: 'failed'; failure: Error };

/** An outcome that is older than this is cleared on return to the application. */
const OLD_MS = MINUTE_MS;

/**
 * Runs the work of a button. Further calls of `run` do nothing while one is pending. The result or
 * failure is kept until the next `run`, a call of `forget`, or until the screen is left.
 */
export function useAction<Args extends unknown[], Result>(
  work: (...args: Args) => Promise<Result>,
) {
  const [outcome, setOutcome] = useState<Outcome<Args, Result>>({ kind: 'none' });
  const isRunning = useRef(false);
  const endedAt = useRef(0);
  const forget = useCallback(
    () => setOutcome((known) => (known.kind === 'running' ? known : { kind: 'none' })),
    [],
  );

  const run = async (...args: Args): Promise<void> => {
    if (isRunning.current) return;
    isRunning.current = true;
    setOutcome({ kind: 'running', args });
    try {
      setOutcome({ kind: 'done', result: await work(...args) });
    } catch (reason) {
      const failure = reason instanceof Error ? reason : new Error(String(reason));
      setOutcome({ kind: 'failed', failure });
    }
    isRunning.current = false;
    // An outcome that nobody has seen yet does not become old.
    endedAt.current = appState.current() === 'background' ? Number.POSITIVE_INFINITY : Date.now();
  };

  // A tab that goes out of sight ends its effects and keeps its state.
  useEffect(() => {
    const stopListening = onReturn(() => {
      if (Date.now() - endedAt.current > OLD_MS) forget();
      // An outcome that came while the application was left is seen from now on.
      endedAt.current = Math.min(endedAt.current, Date.now());
    });
    return () => {
      stopListening();
      forget();
    };
  }, [forget]);

  return {
    run,
    forget,
    /** The arguments of the pending run, or null. */
    running: outcome.kind === 'running' ? outcome.args : null,
    result: outcome.kind === 'done' ? outcome.result : null,
    failure: outcome.kind === 'failed' ? outcome.failure : null,
  };
}
