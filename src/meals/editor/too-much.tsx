import { fill } from '@/i18n/fill';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { NUTRIENTS } from '@/store/nutrients';
import { Txt } from '@/ui';
import { type ItemField, mostOf } from './editable-item';

function limitText(field: ItemField): string {
  const { amount, mostOfItem } = he.meal;
  const { label, unit } = field === 'amount' ? { label: amount, unit: '' } : NUTRIENTS[field];
  return fill(mostOfItem, { title: label, max: `${formatNumber(mostOf(field))} ${unit}`.trim() });
}

/** Beside the amount that is too large, or that makes another value too large. */
export function TooMuch({ fields }: { fields: readonly ItemField[] }) {
  if (fields.length === 0) return null;
  return (
    <Txt variant="caption" tone="danger" role="alert">
      {fields.map(limitText).join(' · ')}
    </Txt>
  );
}
