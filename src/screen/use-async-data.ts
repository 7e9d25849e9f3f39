import { dequal } from 'dequal';
import { useIsFocused } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';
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

/** Prefetched result, consumed by the first call. */
function onceOnly<Data>(begun: Promise<Data> | null) {
  let left = begun;
  // Without this, a failure before the first call would count as unhandled.
  left?.catch(() => undefined);
  return () => {
    const taken = left;
    left = null;
    return taken;
  };
}

/**
 * Reads what a screen shows, while the screen is in front. `deps` identify the data, such as a day:
 * what was read for one day is never shown for another. `refreshDeps` are what may change the data,
 * mostly the record's `version`: the old data then stays until the new is there, and equal data
 * causes no render. Data that was read before the screen existed can be given as `first`.
 */
export function useAsyncData<Data>(
  load: () => Promise<Data>,
  deps: readonly unknown[],
  refreshDeps: readonly unknown[] = [],
  first: Data | null = null,
): AsyncDataState<Data> {
  const [read, setRead] = useState<{ deps: readonly unknown[]; reading: Reading<Data> }>({
    deps,
    reading: first ? { data: first, loading: false, error: null } : NOTHING_YET,
  });
  const [tries, setTries] = useState(0);
  const isSeen = useIsFocused();
  const startTask = useLatestTask();
  const known = useRef<readonly unknown[]>([]);
  const begin = async (given: Data | null = null) => given ?? load();
  // Starts reading during the first render, before effects run.
  const [takeFirst] = useState(() => onceOnly(isSeen ? begin(first) : null));

  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller names what its loader reads
  useEffect(() => {
    const signal = startTask();
    const asked = [...deps, ...refreshDeps, tries];
    // Coming back to a screen for which there is no refreshDeps reads nothing.
    if (!isSeen || areSame(known.current, asked)) return;
    const show = (next: (before: Reading<Data>) => Reading<Data>) => {
      if (signal.aborted) return;
      setRead((before) => {
        const shown = areSame(before.deps, deps) ? before.reading : NOTHING_YET;
        const reading = next(shown);
        return before.reading === reading ? before : { deps, reading };
      });
    };
    const reading = takeFirst() ?? begin();
    trackFirstScreenRead(reading);
    reading.then(
      (data) => {
        if (!signal.aborted) known.current = asked;
        show((before) =>
          !before.loading && !before.error && dequal(before.data, data)
            ? before
            : { data, loading: false, error: null },
        );
      },
      (reason: unknown) => {
        const error = reason instanceof Error ? reason : new Error(String(reason));
        // The failure takes the place of what was read before, which has to be read again.
        if (!signal.aborted) known.current = [];
        show(({ data }) => ({ data, loading: false, error }));
      },
    );
  }, [...deps, ...refreshDeps, tries, isSeen]);

  const reload = useCallback(() => {
    setRead((before) => ({ ...before, reading: { ...before.reading, loading: true } }));
    setTries((count) => count + 1);
  }, []);
  return { ...(areSame(read.deps, deps) ? read.reading : NOTHING_YET), reload };
}
