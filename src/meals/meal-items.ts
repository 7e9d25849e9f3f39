import type { MealItemEstimate } from '@/ai/ai-results';
import type { FoodProduct } from '@/api/food-schemas';
import { MEAL_LIMITS, type MealItemInput } from '@/store/meal-rules';
import { roundTo } from '@/store/rounding';
import type { MealDataSource } from '@/store/row-words';
import { wholeGrams } from './products';

/** A food on its way into a meal, with what its whole amount holds; null where nobody knows. */
export type MealTemplateItem = Pick<
  MealItemInput,
  'name' | 'amount' | 'unit' | 'kcal' | 'proteinG' | 'carbsG' | 'fatG' | 'fiberG' | 'databaseId'
> & { dataSource: Exclude<MealDataSource, 'demo'>; isBeverage: boolean };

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
  const { kcal, proteinG, carbsG, fatG, fiberG } = product.nutrientsPer100g;
  const within = (per100g: number | null) =>
    per100g === null ? null : roundTo((per100g * amount) / 100, 1);
  return {
    name: itemName(product),
    amount,
    unit: 'g',
    kcal: within(kcal),
    proteinG: within(proteinG),
    carbsG: within(carbsG),
    fatG: within(fatG),
    fiberG: within(fiberG),
    dataSource: 'food-database',
    databaseId: `${product.source}:${product.code}`,
    isBeverage: false,
  };
}

/** It stays an estimate, whatever it says of its source. */
export function aiEstimateToTemplateItem(item: MealItemEstimate): MealTemplateItem {
  return { ...item, dataSource: 'ai-estimate', databaseId: null };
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
