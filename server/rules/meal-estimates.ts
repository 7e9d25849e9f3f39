import { foods } from '@server/fixtures/foods';
import { dishes, plates } from '@server/fixtures/meals';
import type { MealEstimate, MealItemEstimate } from '@/ai/ai-results';
import { findByName } from '@/i18n/find-by-name';
import { type Nutrition, nutritionOf } from '@/store/nutrients';
import { findFoods } from './food-search';

const tenths = (value: number) => Math.round(value * 10) / 10;

function itemOf(name: string, grams: number, per100g: Nutrition): MealItemEstimate {
  const part = (value: number | null) => value && tenths((value * grams) / 100);
  return {
    name,
    amount: grams,
    unit: 'g',
    ...nutritionOf((name) => part(per100g[name])),
    isBeverage: false,
    dataSource: 'ai-estimate',
    databaseId: null,
  };
}

const platesOnPhotos = plates.map(({ grams, ...plate }): MealEstimate => {
  const items = foods.flatMap(({ code, name, nutrientsPer100g }) => {
    const amount = grams[code.replace('ovra:', '')];
    return amount ? [itemOf(name, amount, nutrientsPer100g)] : [];
  });
  return { ...plate, items };
});

/** The same photo always shows the same plate. */
export function estimateOfPhoto(photo: string): MealEstimate | undefined {
  return platesOnPhotos[photo.length % platesOnPhotos.length];
}

export function estimateOfName(query: string): MealEstimate | null {
  const [dish] = findByName(dishes, query, ([name]) => name);
  const [food] = findFoods(query);
  const estimate = (item: MealItemEstimate) => ({
    title: item.name,
    items: [item],
    openQuestions: ['מה היה גודל המנה?'],
    missingFields: [],
  });
  if (food) return estimate(itemOf(food.name, 100, food.nutrientsPer100g));
  if (!dish) return null;
  const [name, grams, kcal = 0, proteinG = 0, carbsG = 0, fatG = 0, fiberG = 0] = dish;
  return estimate(itemOf(name, grams, { kcal, proteinG, carbsG, fatG, fiberG }));
}
