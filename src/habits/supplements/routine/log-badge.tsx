import { useApp } from '@/shell/use-app';
import type { SupplementLogRow } from '@/store/rows';
import { Badge } from '@/ui';

export function LogBadge({ log: { status } }: { log: SupplementLogRow }) {
  const { taken, skipped, postponed } = useApp().strings.supplements;
  if (status === 'taken') return <Badge tone="success" label={taken} />;
  return <Badge label={status === 'skipped' ? skipped : postponed} />;
}
