import { dequal } from 'dequal';
import { useIsFocused } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';
import { trackFirstScreenRead } from './first-screen';
import { useRuns } from './use-runs';

export type AsyncDataState<Data> = {
  /** What the latest successful load gave; it stays while news is read. */
  data: Data | null;
  /** There is nothing to show yet, or somebody asked for another try. */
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
 * Reads what a screen shows, while somebody looks at it. `about` names what the data is about, such
 * as a day: nothing that was read for one day is ever shown for another. `news` is whatever may
 * bring other data about the same, mostly the record's `version`: what is shown then stays
 * until the new data is there, and when that is the same nothing is drawn again. What was read
 * before the screen was there can be given as `first`.
 */
export function useAsyncData<Data>(
  load: () => Promise<Data>,
  about: readonly unknown[],
  news: readonly unknown[] = [],
  first: Data | null = null,
): AsyncDataState<Data> {
  const [read, setRead] = useState<{ about: readonly unknown[]; reading: Reading<Data> }>({
    about,
    reading: first ? { data: first, loading: false, error: null } : NOTHING_YET,
  });
  const [tries, setTries] = useState(0);
  const isSeen = useIsFocused();
  const beginRun = useRuns();
  const known = useRef<readonly unknown[]>([]);
  const begin = async (given: Data | null = null) => given ?? load();
  // The record is read while the screen is drawn for the first time.
  const [takeFirst] = useState(() => onceOnly(isSeen ? begin(first) : null));

  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller names what its loader reads
  useEffect(() => {
    const signal = beginRun();
    const asked = [...about, ...news, tries];
    // Coming back to a screen for which there is no news reads nothing.
    if (!isSeen || areSame(known.current, asked)) return;
    const show = (next: (before: Reading<Data>) => Reading<Data>) => {
      if (signal.aborted) return;
      setRead((before) => {
        const shown = areSame(before.about, about) ? before.reading : NOTHING_YET;
        const reading = next(shown);
        return before.reading === reading ? before : { about, reading };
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
  }, [...about, ...news, tries, isSeen]);

  const reload = useCallback(() => {
    setRead((before) => ({ ...before, reading: { ...before.reading, loading: true } }));
    setTries((count) => count + 1);
  }, []);
  return { ...(areSame(read.about, about) ? read.reading : NOTHING_YET), reload };
}
