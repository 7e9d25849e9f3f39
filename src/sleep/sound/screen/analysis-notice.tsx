import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Banner } from '@/ui';

/** Shown while the recordings of a stored night are analyzed, and when that failed. */
export function AnalysisNotice() {
  const { tonight } = useApp();
  const { sleep } = he;
  if (!tonight.analysis) return null;
  const hasFailed = tonight.analysis === 'failed';
  return (
    <Banner
      tone={hasFailed ? 'warning' : 'info'}
      title={sleep.nightSavedTitle}
      body={hasFailed ? sleep.nightProcessingFailed : sleep.nightSavedProcessing}
      actionLabel={hasFailed ? sleep.nightProcessingRetry : undefined}
      onAction={tonight.analyzeRecordings}
    />
  );
}
