import { he } from '@/i18n/he';
import { StateView } from '@/ui';
import type { AsyncDataState } from './use-async-data';

type MissingDataProps = {
  reading: Pick<AsyncDataState<unknown>, 'loading' | 'reload'>;
  /** Text of the error state, if not the general one. */
  title?: string;
  body?: string;
};

/**
 * Stands in for data that `useAsyncData` is loading, or failed to load: then with a retry button.
 */
export function MissingData({ reading: { loading, reload }, title, body }: MissingDataProps) {
  const { common, states } = he;
  if (loading) return <StateView state="loading" title={states.loadingTitle} />;
  return (
    <StateView
      state="error"
      title={title ?? states.errorTitle}
      body={body}
      actionLabel={common.retry}
      onAction={reload}
    />
  );
}
