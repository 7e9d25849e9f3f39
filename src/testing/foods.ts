import { type FoodProduct, FoodProductSchema } from '@/api/food-schemas';
import type { MealItemInput } from '@/store/meal-rules';
import { UNKNOWN_NUTRITION } from '@/store/nutrients';

type ProductFields = Partial<Omit<FoodProduct, 'nutrientsPer100g'>> & {
  nutrients?: Partial<FoodProduct['nutrientsPer100g']>;
};

/** A valid product with the given fields. All other nutrients are unknown. */
export function testProduct({ nutrients, ...fields }: ProductFields = {}): FoodProduct {
  const names = Object.keys(FoodProductSchema.shape.nutrientsPer100g.shape);
  return FoodProductSchema.parse({
    code: '7290000000001',
    name: 'קוטג׳',
    brand: null,
    quantity: null,
    servingSize: null,
    imageUrl: null,
    ingredients: null,
    allergens: [],
    labels: [],
    categories: [],
    nutritionGrade: null,
    novaGroup: null,
    nutrientsPer100g: { ...Object.fromEntries(names.map((name) => [name, null])), ...nutrients },
    marketIsrael: true,
    source: 'open-food-facts',
    sourceUpdatedAt: null,
    ...fields,
  });
}

/** A meal item with the given fields. All other nutrients are unknown. */
export const testMealItem = (fields: Partial<MealItemInput> = {}): MealItemInput => ({
  name: 'אורז',
  amount: 100,
  unit: 'g',
  ...UNKNOWN_NUTRITION,
  waterMl: null,
  dataSource: 'manual',
  databaseId: null,
  isBeverage: 0,
  edited: 0,
  ...fields,
});

/** A salad, as the AI service estimates it. */
export const estimatedSalad = {
  name: 'סלט',
  amount: 200,
  unit: 'g',
  kcal: 100,
  proteinG: 5,
  carbsG: 10,
  fatG: 5,
  fiberG: null,
  isBeverage: false,
  dataSource: 'ai-estimate',
  databaseId: null,
};
