import type { MealItemInput } from '@/store/meal-rules';
import type { MealItemDraft } from '../editor/editable-item';
import { mealItemToTemplateItem, toMealItem } from '../meal-items';

/** The item as the store takes it. Its water is recalculated, since the amount may have changed. */
export const capturedItem = (item: MealItemDraft): MealItemInput => ({
  ...toMealItem(mealItemToTemplateItem(item)),
  edited: item.edited,
});
