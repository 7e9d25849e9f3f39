import { he } from '@/i18n/he';
import type { SupplementRow } from '@/store/tables/supplements';
import { Txt } from '@/ui';
import type { SupplementReminder } from '../reminder-rules';

type ItemDetailsProps = { item: SupplementRow; reminder?: SupplementReminder | null };

/** The kind of an item, and the instruction that was entered for it. */
export function ItemDetails({ item: { instruction }, reminder }: ItemDetailsProps) {
  const { medicationKind, supplementKind } = he.supplements;
  const kind = reminder?.kind === 'medication' ? medicationKind : supplementKind;
  return (
    <Txt variant="bodySm" tone="muted">
      {instruction ? `${kind} · ${instruction}` : kind}
    </Txt>
  );
}
