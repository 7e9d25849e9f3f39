import { he } from '@/i18n/he';
import type { SupplementLogRow } from '@/store/tables/supplements';
import { Badge } from '@/ui';

function logText({ status }: SupplementLogRow): string {
  const { taken, skipped, postponed } = he.supplements;
  if (status === 'taken') return taken;
  return status === 'skipped' ? skipped : postponed;
}

/** Whether a dose was taken, skipped or postponed. */
export function LogBadge({ log }: { log: SupplementLogRow }) {
  return <Badge tone={log.status === 'taken' ? 'success' : 'neutral'} label={logText(log)} />;
}
