import type { MealItemEstimate } from '@/ai/ai-results';
import type { MealItemInput } from '@/store/meal-rules';
import { type EditableMealItem, editableItem } from '../items/editable-item';
import { type MealTemplateItem, toMealItem } from '../meal-items';

export const estimatedItem = (item: MealItemEstimate) => editableItem(toMealItem(item));

export function toTemplateItem(item: EditableMealItem): MealTemplateItem {
  const { name, amount, unit, kcal, proteinG, carbsG, fatG, fiberG, databaseId } = item;
  const dataSource = item.dataSource === 'demo' ? 'manual' : item.dataSource;
  const isBeverage = item.isBeverage === 1;
  return {
    ...{ name, amount, unit, kcal, proteinG, carbsG, fatG, fiberG },
    ...{ dataSource, databaseId, isBeverage },
  };
}

/** With the water of a drink, which follows its amount. */
export const capturedItem = (item: EditableMealItem): MealItemInput => ({
  ...toMealItem(toTemplateItem(item)),
  edited: item.edited,
});

/** A meal without a name is called what it is made of. */
export function titleOf(
  title: string,
  items: readonly Pick<MealItemInput, 'name'>[],
  otherwise: string,
): string {
  const names = items.slice(0, 2).flatMap(({ name }) => name.trim() || []);
  return title.trim() || names.join(' + ') || otherwise;
}
