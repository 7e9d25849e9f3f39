import { he } from '@/i18n/he';
import type { SupplementLogRow } from '@/store/tables/supplements';
import { Badge } from '@/ui';

export function LogBadge({ log: { status } }: { log: SupplementLogRow }) {
  const { taken, skipped, postponed } = he.supplements;
  if (status === 'taken') return <Badge tone="success" label={taken} />;
  return <Badge label={status === 'skipped' ? skipped : postponed} />;
}
