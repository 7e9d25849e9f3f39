import { useCallback, useEffect, useState } from 'react';

export type AsyncDataState<Data> = {
  /** What the latest successful load gave; it stays while a new one runs. */
  data: Data | null;
  loading: boolean;
  error: Error | null;
  reload: () => void;
};

/**
 * Loads a screen's data, again whenever one of the inputs changes. What a load finds after it was
 * overtaken is dropped.
 */
export function useAsyncData<Data>(
  load: () => Promise<Data>,
  inputs: readonly unknown[],
): AsyncDataState<Data> {
  const [state, setState] = useState<Omit<AsyncDataState<Data>, 'reload'>>({
    data: null,
    loading: true,
    error: null,
  });
  const [reloads, setReloads] = useState(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller names the inputs of its loader
  useEffect(() => {
    let current = true;
    setState((previous) => (previous.loading ? previous : { ...previous, loading: true }));
    const begin = async () => load();
    begin().then(
      (data) => {
        if (current) setState({ data, loading: false, error: null });
      },
      (reason: unknown) => {
        const error = reason instanceof Error ? reason : new Error(String(reason));
        if (current) setState((previous) => ({ ...previous, loading: false, error }));
      },
    );
    return () => {
      current = false;
    };
  }, [...inputs, reloads]);

  const reload = useCallback(() => setReloads((count) => count + 1), []);
  return { ...state, reload };
}
