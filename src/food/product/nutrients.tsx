import { gramsText, inLine, macrosOf, type Nutrition } from '@/nutrition/items/nutrients';
import { useApp } from '@/shell/use-app';
import { Txt } from '@/ui';
import { formatKnown } from '../amounts';

/** What one food holds, in a line. */
export function Nutrients({ item }: { item: Nutrition }) {
  const { common, journal } = useApp().strings;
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
