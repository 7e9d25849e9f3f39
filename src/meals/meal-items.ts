import type { MealItemEstimate } from '@/ai/ai-results';
import type { FoodProduct } from '@/api/food-schemas';
import { MEAL_LIMITS, type MealItemInput } from '@/store/meal-rules';
import { type Nutrition, nutritionOf } from '@/store/nutrients';
import { roundTo } from '@/store/rounding';
import { wholeGrams } from './products/products';

/** A food on its way into a meal, with what its whole amount holds. Fixed meals are stored so. */
export type MealTemplateItem = Nutrition &
  Pick<MealItemInput, 'name' | 'amount' | 'unit' | 'dataSource' | 'databaseId'> & {
    isBeverage: boolean;
  };

/** Names from the shops are longer than a meal takes. Half a character would be none. */
const itemName = ({ name, brand }: FoodProduct) =>
  [name, brand]
    .filter(Boolean)
    .join(' · ')
    .slice(0, MEAL_LIMITS.nameLength)
    .replace(/[\uD800-\uDBFF]$/, '')
    .trim();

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

/** It stays an estimate, whatever it says of its source. */
export const aiEstimateToTemplateItem = (item: MealItemEstimate): MealTemplateItem => ({
  ...item,
  dataSource: 'ai-estimate',
  databaseId: null,
});

export function foodItemOfMealItem(item: MealItemInput): MealTemplateItem {
  const { name, amount, unit, dataSource, databaseId, isBeverage } = item;
  return {
    ...{ name, amount, unit, dataSource, databaseId },
    ...nutritionOf((nutrient) => item[nutrient]),
    isBeverage: isBeverage === 1,
  };
}

/** The item as a meal of a day holds it. */
export function toMealItem({ isBeverage, ...item }: MealTemplateItem): MealItemInput {
  return {
    ...item,
    waterMl: isBeverage && item.unit === 'ml' ? item.amount : null,
    isBeverage: isBeverage ? 1 : 0,
    edited: 0,
  };
}
