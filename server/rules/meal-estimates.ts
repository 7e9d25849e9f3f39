import { foods } from '@server/fixtures/foods';
import { dishes, plates } from '@server/fixtures/meals';
import type { MealEstimate, MealItemEstimate } from '@/ai/ai-results';
import { defaultProductAmountG } from '@/meals/products/products';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { type Nutrition, nutritionOf } from '@/store/nutrients';
import { roundTo } from '@/store/rounding';
import { findByName } from './find-by-name';
import { meanColour } from './photo-colour';

function itemOf(name: string, grams: number, per100g: Nutrition): MealItemEstimate {
  const part = (value: number | null) => value && roundTo((value * grams) / 100, 1);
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

const knownPlates = plates.map(({ grams, colour, ...plate }) => {
  const items = foods.flatMap(({ code, name, nutrientsPer100g }) => {
    const amount = grams[code.replace('ovra:', '')];
    return amount ? [itemOf(name, amount, nutrientsPer100g)] : [];
  });
  return { colour, estimate: { ...plate, items } };
});

/** The known meal whose colour is closest to the photo's. Null if the photo cannot be read. */
export function estimateOfPhoto(jpeg: Buffer): MealEstimate | null {
  const seen = meanColour(jpeg);
  if (!seen) return null;
  const difference = ({ colour }: (typeof knownPlates)[number]) =>
    Math.hypot(...colour.map((part, index) => part - (seen[index] ?? 0)));
  const [nearest] = knownPlates.toSorted((a, b) => difference(a) - difference(b));
  return nearest?.estimate ?? null;
}

/** Finds a food of the catalogue, or else a dish. */
function findFood(name: string): MealItemEstimate | undefined {
  const [food] = findByName(foods, name, ({ name }) => name);
  if (food) return itemOf(food.name, defaultProductAmountG(food), food.nutrientsPer100g);
  const [dish] = findByName(dishes, name, ([name]) => name);
  if (!dish) return;
  const [known, grams, kcal = 0, proteinG = 0, carbsG = 0, fatG = 0, fiberG = 0] = dish;
  return itemOf(known, grams, { kcal, proteinG, carbsG, fatG, fiberG });
}

/** Finds a food by the whole name, or else by one of its words. */
function findSimilarFood(name: string): MealItemEstimate | undefined {
  const words = name.split(/\s+/).filter(({ length }) => length > 2);
  for (const text of [name, ...words, name.replace(/^ו/, '')]) {
    const food = findFood(text);
    if (food) return food;
  }
}

/** Splits a text like "בייגל עם סלמון ושמנת" into its foods, unless a single food has that name. */
const splitFoods = (query: string) =>
  findFood(query) ? [query] : query.split(/\s*[,+]\s*|\s+עם\s+|\s+(?=ו\S{3})/).filter(Boolean);

export function estimateOfName(query: string): MealEstimate | null {
  const parts = splitFoods(query).map((name) => ({ name, item: findSimilarFood(name) }));
  const items = parts.flatMap(({ item }) => item ?? []).slice(0, MEAL_LIMITS.items);
  if (items.length === 0) return null;
  return {
    title: query,
    items,
    openQuestions: ['מה היה גודל המנה?'],
    missingFields: parts.flatMap(({ name, item }) => (item ? [] : name)).slice(0, 10),
  };
}
