import { useCallback, useEffect, useRef, useState } from 'react';
import { appState } from '@/platform/app-state';

type Outcome<Args, Result> =
  | { kind: 'none' }
  | { kind: 'running'; args: Args }
  | { kind: 'done'; result: Result }
  | { kind: 'failed'; failure: Error };

/** Whoever comes back after this long asks what was just saved. */
const OLD_MS = 60_000;

/**
 * What a press begins. While it runs, every further press does nothing; afterwards its result or
 * its failure is there for the screen to tell, until the next press or `forget`, or until somebody
 * has looked away.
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
    endedAt.current = Date.now();
  };

  // A tab that goes out of sight ends its effects and keeps its state.
  useEffect(() => {
    const stopListening = appState.subscribe((state) => {
      if (state === 'active' && Date.now() - endedAt.current > OLD_MS) forget();
    });
    return () => {
      stopListening();
      forget();
    };
  }, [forget]);

  return {
    run,
    forget,
    /** With what the press that runs now was made: null when none does. */
    running: outcome.kind === 'running' ? outcome.args : null,
    result: outcome.kind === 'done' ? outcome.result : null,
    failure: outcome.kind === 'failed' ? outcome.failure : null,
  };
}
