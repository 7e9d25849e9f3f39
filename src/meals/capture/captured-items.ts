import type { MealItemInput } from '@/store/meal-rules';
import type { EditableMealItem } from '../editor/editable-item';
import { foodItemOfMealItem, toMealItem } from '../meal-items';

/** With the water of a drink, which follows its amount. */
export const capturedItem = (item: EditableMealItem): MealItemInput => ({
  ...toMealItem(foodItemOfMealItem(item)),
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
