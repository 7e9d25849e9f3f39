import { useApp } from '@/shell/use-app';
import { Txt } from '@/ui';
import { formatKnown } from '../amounts';
import type { MealTemplateItem } from '../meal-items';

type NutrientsProps = {
  item: Pick<MealTemplateItem, 'kcal' | 'proteinG' | 'carbsG' | 'fatG' | 'fiberG'>;
};

/** What one food holds, in a line. */
export function Nutrients({ item }: NutrientsProps) {
  const { common, journal } = useApp().strings;
  const line = [
    `${journal.calories}: ${formatKnown(item.kcal, common.kcal)}`,
    `${journal.protein}: ${formatKnown(item.proteinG, common.grams)}`,
    `${journal.carbs}: ${formatKnown(item.carbsG, common.grams)}`,
    `${journal.fat}: ${formatKnown(item.fatG, common.grams)}`,
    `${journal.fiber}: ${formatKnown(item.fiberG, common.grams)}`,
  ].join(' · ');
  return (
    <Txt variant="caption" tone="muted" numberOfLines={3} aria-label={line}>
      {line}
    </Txt>
  );
}
