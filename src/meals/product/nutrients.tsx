/*
 * Shows one food's nutrition as a caption, whose visible text is joined by `inLine` while the
 * accessibility label joins the same parts with ordinary spaces.
 */
import { he } from '@/i18n/he';
import { Txt } from '@/ui';
import { formatKnown } from '../amounts';
import { gramsText, inLine, macrosOf, type Nutrition } from '../items/nutrients';

/** What one food holds, in a line. */
export function Nutrients({ item }: { item: Nutrition }) {
  const { common, journal } = he;
  const parts = [
    `${journal.calories}: ${formatKnown(item.kcal, common.kcal)}`,
    ...macrosOf(item),
    `${journal.fiber}: ${gramsText(item.fiberG)}`,
  ];
  return (
    <Txt variant="caption" tone="muted" aria-label={parts.join(' · ')}>
      {inLine(parts)}
    </Txt>
  );
}
