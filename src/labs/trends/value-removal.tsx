import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { RemovalList } from '@/screen/removal-list';
import { useApp } from '@/screen/use-app';
import { ANALYTES } from '@/store/analytes';
import type { LabTrend } from '@/store/lab-trends';
import { formatLabValue } from '../format-value';
import { removeLabResult } from '../remove-lab-result';

type ValueRemovalProps = { trends: readonly LabTrend[]; onDone: () => void };

/** The list of values, newest first, with a delete button for each. */
export function ValueRemoval({ trends, onDone }: ValueRemovalProps) {
  const { session, store } = useApp();
  const values = trends
    .flatMap(({ analyteId, points }) => points.map((point) => ({ analyteId, point })))
    .sort((a, b) => b.point.sampledAt.localeCompare(a.point.sampledAt));
  return (
    <RemovalList
      title={he.uiJournal.measurements}
      entries={values.map(({ analyteId, point }) => ({
        id: point.resultId,
        title: ANALYTES[analyteId].nameHe,
        subtitle: `${formatDate(point.sampledAt)} · ${formatLabValue(analyteId, point)}`,
      }))}
      removeEntry={(id) => removeLabResult(store, session.ownerId, id)}
      onDone={onDone}
    />
  );
}
