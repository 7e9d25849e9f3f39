import { dequal } from 'dequal';
import { useIsFocused } from 'expo-router';
import { useCallback, useEffect, useReducer, useRef, useState } from 'react';
import { onReturn } from '@/platform/app-state/on-return';
import { trackFirstScreenRead } from './first-screen';
import { useLatestTask } from './use-latest-task';

export type AsyncDataState<Data> = {
  /** What the latest successful load gave; it stays while newer data is read. */
  data: Data | null;
  /** There is nothing to show yet, or `reload` was called. */
  loading: boolean;
  error: Error | null;
  reload: () => void;
};

type Reading<Data> = Omit<AsyncDataState<Data>, 'reload'>;

const NOTHING_YET: Reading<never> = { data: null, loading: true, error: null };

const areSame = (some: readonly unknown[], others: readonly unknown[]) =>
  some.length === others.length && some.every((value, index) => Object.is(value, others[index]));

/** Returns the prefetched result on the first call, and null afterwards. */
function consumeOnce<Data>(prefetched: Promise<Data> | null) {
  let result = prefetched;
  // Prevents an unhandled rejection when the load fails before the first call.
  result?.catch(() => undefined);
  return () => {
    const taken = result;
    result = null;
    return taken;
  };
}

type Options<Data> = { refreshOn?: readonly unknown[]; initialData?: Data | null };

/**
 * Reads what a screen shows, while the screen is in front. `deps` identify the data, such as a day:
 * what was read for one day is never shown for another. `refreshOn` lists what may change the data,
 * mostly the record's `version`: the old data then stays until the new is there, and equal data
 * causes no render. `initialData` is data that was loaded before the screen was mounted. After a failure,
 * the next return to the screen or to the application reads again.
 */
export function useAsyncData<Data>(
  load: () => Promise<Data>,
  deps: readonly unknown[],
  { refreshOn = [], initialData = null }: Options<Data> = {},
): AsyncDataState<Data> {
  const [read, setRead] = useState<{ deps: readonly unknown[]; reading: Reading<Data> }>({
    deps,
    reading: initialData ? { data: initialData, loading: false, error: null } : NOTHING_YET,
  });
  const [reloads, readAgain] = useReducer((count: number) => count + 1, 0);
  const isFocused = useIsFocused();
  const startTask = useLatestTask();
  const loadedDeps = useRef<readonly unknown[]>([]);
  const startLoading = async (known: Data | null = null) => known ?? load();
  // Starts reading during the first render, before effects run.
  const [takePrefetched] = useState(() =>
    consumeOnce(isFocused ? startLoading(initialData) : null),
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller lists the dependencies of its loader
  useEffect(() => {
    const signal = startTask();
    const currentDeps = [...deps, ...refreshOn, reloads];
    // Regaining focus loads nothing while the dependencies are the same.
    if (!isFocused || areSame(loadedDeps.current, currentDeps)) return;
    const show = (next: (before: Reading<Data>) => Reading<Data>) => {
      if (signal.aborted) return;
      setRead((before) => {
        const shown = areSame(before.deps, deps) ? before.reading : NOTHING_YET;
        const reading = next(shown);
        return before.reading === reading ? before : { deps, reading };
      });
    };
    const reading = takePrefetched() ?? startLoading();
    trackFirstScreenRead(reading);
    reading.then(
      (data) => {
        if (!signal.aborted) loadedDeps.current = currentDeps;
        show((before) =>
          !before.loading && !before.error && dequal(before.data, data)
            ? before
            : { data, loading: false, error: null },
        );
      },
      (reason: unknown) => {
        const error = reason instanceof Error ? reason : new Error(String(reason));
        // Earlier data is no longer kept, so going back to its dependencies has to load it again.
        if (!signal.aborted) loadedDeps.current = [];
        show(({ data }) => ({ data, loading: false, error }));
      },
    );
  }, [...deps, ...refreshOn, reloads, isFocused]);

  const reload = useCallback(() => {
    setRead((before) => ({ ...before, reading: { ...before.reading, loading: true } }));
    readAgain();
  }, []);

  const hasFailed = read.reading.error !== null;
  useEffect(
    () => (isFocused && hasFailed ? onReturn(readAgain) : undefined),
    [isFocused, hasFailed],
  );
  return { ...(areSame(read.deps, deps) ? read.reading : NOTHING_YET), reload };
}
