/*
 * Shows a banner while a stored night is still being listened to or when that has failed, and
 * nothing otherwise. `tonight.listen` is passed in both states, but just the failed one labels it
 * as a retry.
 */
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Banner } from '@/ui';

/** The night is stored; what was heard in it takes longer. */
export function ListeningNotice() {
  const { tonight } = useApp();
  const { sleep } = he;
  if (!tonight.listening) return null;
  const hasFailed = tonight.listening === 'failed';
  return (
    <Banner
      tone={hasFailed ? 'warning' : 'info'}
      title={sleep.nightSavedTitle}
      body={hasFailed ? sleep.nightProcessingFailed : sleep.nightSavedProcessing}
      actionLabel={hasFailed ? sleep.nightProcessingRetry : undefined}
      onAction={tonight.listen}
    />
  );
}
