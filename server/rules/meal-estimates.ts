import { foods } from '@server/fixtures/foods';
import { dishes, plates } from '@server/fixtures/meals';
import type { MealEstimate, MealItemEstimate } from '@/ai/ai-results';
import { findByName } from '@/i18n/find-by-name';
import { type Nutrition, nutritionOf } from '@/store/nutrients';
import { meanColour } from './photo-colour';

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

const knownPlates = plates.map(({ grams, colour, ...plate }) => {
  const items = foods.flatMap(({ code, name, nutrientsPer100g }) => {
    const amount = grams[code.replace('ovra:', '')];
    return amount ? [itemOf(name, amount, nutrientsPer100g)] : [];
  });
  return { colour, estimate: { ...plate, items } };
});

/** The plate that looks most like the photo; null for what is no photo. */
export function estimateOfPhoto(jpeg: Buffer): MealEstimate | null {
  const seen = meanColour(jpeg);
  if (!seen) return null;
  const difference = ({ colour }: (typeof knownPlates)[number]) =>
    Math.hypot(...colour.map((part, index) => part - (seen[index] ?? 0)));
  const [nearest] = knownPlates.toSorted((a, b) => difference(a) - difference(b));
  return nearest?.estimate ?? null;
}

/** A food of the catalogue or another dish, by the whole name or else by one word of it. */
function knownFood(query: string): MealItemEstimate | undefined {
  for (const words of [query, ...query.split(/\s+/).filter(({ length }) => length > 2)]) {
    const [food] = findByName(foods, words, ({ name }) => name);
    if (food) return itemOf(food.name, 100, food.nutrientsPer100g);
    const [dish] = findByName(dishes, words, ([name]) => name);
    if (!dish) continue;
    const [name, grams, kcal = 0, proteinG = 0, carbsG = 0, fatG = 0, fiberG = 0] = dish;
    return itemOf(name, grams, { kcal, proteinG, carbsG, fatG, fiberG });
  }
}

export function estimateOfName(query: string): MealEstimate | null {
  const item = knownFood(query);
  if (!item) return null;
  const openQuestions = ['מה היה גודל המנה?'];
  return { title: item.name, items: [item], openQuestions, missingFields: [] };
}
