import { he } from '@/i18n/he';
import { StateView } from '@/ui';
import type { AsyncDataState } from './use-async-data';

type MissingDataProps = {
  reading: Pick<AsyncDataState<unknown>, 'loading' | 'reload'>;
  /** Text of the error state, if not the general one. */
  title?: string;
  body?: string;
};

/** A loading state, or an error state with a retry button, in place of data from `useAsyncData`. */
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
