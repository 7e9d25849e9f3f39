import type { MealItemInput } from '@/store/meal-rules';
import type { MealItemDraft } from '../editor/editable-item';
import { foodItemOfMealItem, toMealItem } from '../meal-items';

/** With the water of a drink, which follows its amount. */
export const capturedItem = (item: MealItemDraft): MealItemInput => ({
  ...toMealItem(foodItemOfMealItem(item)),
  edited: item.edited,
});
