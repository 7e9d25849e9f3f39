import type { MealItemEstimate } from '@/ai/ai-results';
import type { FoodProduct } from '@/api/food-schemas';
import { MEAL_LIMITS, type MealItemInput, waterOfDrink } from '@/store/meal-rules';
import { type Nutrition, nutritionOf } from '@/store/nutrients';
import { roundTo } from '@/store/rounding';
import { wholeGrams } from './products/products';

/** An item of a fixed meal, with the nutrients of its whole amount. This is also the stored form. */
export type MealTemplateItem = Nutrition &
  Pick<MealItemInput, 'name' | 'amount' | 'unit' | 'dataSource' | 'databaseId'> & {
    isBeverage: boolean;
    /** The water of a drink whose unit doesn't tell it. */
    waterMl?: number;
  };

/** Name and brand, cut to the limit of a meal item. */
const itemName = ({ name, brand }: FoodProduct) =>
  [name, brand].filter(Boolean).join(' · ').slice(0, MEAL_LIMITS.nameLength);

export function productToTemplateItem(product: FoodProduct, grams = 100): MealTemplateItem {
  const amount = wholeGrams(grams);
  const { nutrientsPer100g, source, code } = product;
  return {
    name: itemName(product),
    amount,
    unit: 'g',
    ...nutritionOf((name) => {
      const per100g = nutrientsPer100g[name];
      return per100g === null ? null : roundTo((per100g * amount) / 100, 1);
    }),
    dataSource: 'food-database',
    databaseId: `${source}:${code}`,
    isBeverage: false,
  };
}

/** Always marked as an estimate, whatever source the AI service names. */
export const aiEstimateToTemplateItem = (item: MealItemEstimate): MealTemplateItem => ({
  ...item,
  dataSource: 'ai-estimate',
  databaseId: null,
});

export function mealItemToTemplateItem(item: MealItemInput): MealTemplateItem {
  const { name, amount, unit, dataSource, databaseId, isBeverage, waterMl } = item;
  return {
    ...{ name, amount, unit, dataSource, databaseId },
    ...nutritionOf((nutrient) => item[nutrient]),
    isBeverage: isBeverage === 1,
    ...(waterMl !== null && waterOfDrink(item) === null && { waterMl }),
  };
}

export const toMealItem = (item: MealTemplateItem): MealItemInput => ({
  ...item,
  waterMl: waterOfDrink(item) ?? item.waterMl ?? null,
  isBeverage: item.isBeverage ? 1 : 0,
  edited: 0,
});
