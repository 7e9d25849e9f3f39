import { isApiError } from '@/api/api-error';
import { he } from '@/i18n/he';
import type { AsyncDataState } from '@/screen/use-async-data';
import { StateView } from '@/ui';

type GroupNotLoadedProps = {
  reading: Pick<AsyncDataState<unknown>, 'error' | 'loading' | 'reload'>;
  /** Adds a back button, for screens that are not tabs. */
  onBack?: () => void;
  /** Says below the title why it could not be loaded. */
  withReason?: boolean;
};

/** Loading or error state of a group, in place of its content. */
export function GroupNotLoaded({
  reading: { error, loading, reload },
  onBack,
  withReason = true,
}: GroupNotLoadedProps) {
  const { common, groups, states } = he;
  if (loading) return <StateView state="loading" title={groups.loading} />;
  const known = isApiError(error) ? error : null;
  return (
    <StateView
      state={known?.isNetworkIssue ? 'offline' : 'error'}
      title={groups.errors.loadFailed}
      body={withReason ? (known?.message ?? states.errorBody) : undefined}
      actionLabel={common.retry}
      onAction={reload}
      secondaryLabel={onBack && common.back}
      onSecondary={onBack}
    />
  );
}
