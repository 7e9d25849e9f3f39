import { type Counted, counted } from '@/i18n/counted';
import { formatNumber } from '@/i18n/format';
import { nouns } from '@/i18n/he/counted';
import { Row, Stack } from './layout';
import { Txt } from './text';
import { space, type TextVariant } from './theme';

type AmountProps = {
  count: number;
  of: Counted;
  variant?: TextVariant;
  /** Puts the number above its noun instead of beside it. */
  isAbove?: boolean;
};

/** A large number with its noun in small text. The singular is a single text, such as "יום אחד". */
export function Amount({ count, of, variant = 'h2', isAbove = false }: AmountProps) {
  const texts = (
    <>
      <Txt variant={variant} weight="black" accessibilityRole="text">
        {count === 1 ? counted(count, of) : formatNumber(count)}
      </Txt>
      {count === 1 ? null : (
        <Txt variant="caption" tone="muted">
          {nouns[of].many}
        </Txt>
      )}
    </>
  );
  if (isAbove) return <Stack gap={0}>{texts}</Stack>;
  return (
    <Row wrap gap={space.xs} align="baseline">
      {texts}
    </Row>
  );
}
