import { he } from '@/i18n/he';
import { Txt } from '@/ui';

/** Above a button that cannot be pressed yet: what the meal still needs. */
export function WhatIsMissing({ canSave }: { canSave: boolean }) {
  const { editInvalidBody } = he.meal;
  if (canSave) return null;
  return (
    <Txt variant="caption" tone="muted" align="center">
      {editInvalidBody}
    </Txt>
  );
}
