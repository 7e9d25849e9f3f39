import { useApp } from '@/shell/use-app';
import { Badge } from '@/ui';
import type { SupplementReminder } from '../reminder-rules';

export function KindBadge({ reminder }: { reminder: SupplementReminder | null | undefined }) {
  const { medicationKind, supplementKind } = useApp().strings.supplements;
  return <Badge label={reminder?.kind === 'medication' ? medicationKind : supplementKind} />;
}
