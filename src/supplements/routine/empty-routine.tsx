import { he } from '@/i18n/he';
import { StateView } from '@/ui';

export function EmptyRoutine() {
  const { emptyTitle, emptyBody } = he.supplements;
  return <StateView state="empty" title={emptyTitle} body={emptyBody} />;
}
