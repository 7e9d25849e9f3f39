import { he } from '@/i18n/he';
import { StateView } from '@/ui';
import type { AsyncDataState } from './use-async-data';

type MissingDataProps = {
  reading: Pick<AsyncDataState<unknown>, 'loading' | 'reload'>;
  /** The text of a failure, where a screen has its own. */
  title?: string;
  body?: string;
};

/** In place of data that is being read, or could not be read and can be tried again. */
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
