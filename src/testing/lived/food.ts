/*
 * Generates meals from a small fixed menu, and the foods, favourites and fixed meals that belong
 * to somebody who eats from it. A day's random sequence chooses dish and time, and the energy need
 * scales the portions. Names of foods are looked up among the server's fixtures, both for each
 * meal and once when the module loads.
 */
import { foods } from '@server/fixtures/foods';
import type { FoodProduct } from '@/api/food-schemas';
import { productToTemplateItem, toMealItem } from '@/meals/meal-items';
import type { MealSlot } from '@/store/enums';
import type { Change } from '@/store/types';
import { type LivedDay, type LivedOwner, nth, times } from './days';

/**
 * Grams are those of a day with MENU_KCAL, before they are scaled to the owner.
 */
type Serving = readonly [food: string, grams: number];

/**
 * Each dish is its title followed by its servings. No dish has a food twice, which keeps the ids
 * of a meal's items distinct.
 */
const MENU: readonly { slot: MealSlot; hour: number; dishes: readonly [string, ...Serving[]][] }[] =
  [
    {
      slot: 'breakfast',
      hour: 7,
      dishes: [
        ['יוגורט עם גרנולה ובננה', ['yoghurt', 200], ['granola', 50], ['banana', 120]],
        ['לחם עם קוטג׳ ומלפפון', ['whole-bread', 90], ['cottage', 125], ['cucumber', 100]],
        ['חביתה וסלט', ['omelette', 120], ['israeli-salad', 150], ['whole-bread', 60]],
      ],
    },
    {
      slot: 'lunch',
      hour: 13,
      dishes: [
        ['עוף עם אורז וסלט', ['chicken-breast', 150], ['rice', 200], ['israeli-salad', 200]],
        ['מג׳דרה עם יוגורט', ['majadra', 300], ['yoghurt', 150], ['tomato', 120]],
        ['סלמון עם בטטה', ['salmon', 150], ['sweet-potato', 250], ['zucchini', 180]],
      ],
    },
    {
      slot: 'snack',
      hour: 16,
      dishes: [
        ['תפוח ושקדים', ['apple', 180], ['almonds', 30], ['dark-chocolate', 20]],
        ['קפה ותמרים', ['coffee', 240], ['dates', 50], ['walnuts', 15]],
      ],
    },
    {
      slot: 'dinner',
      hour: 19,
      dishes: [
        ['שקשוקה', ['shakshuka', 300], ['whole-bread', 90], ['israeli-salad', 100]],
        ['פיתה עם חומוס', ['pita', 100], ['hummus', 80], ['pickles', 60]],
        ['מרק עדשים', ['lentil-soup', 400], ['whole-bread', 60], ['feta', 40]],
      ],
    },
  ];

/** An average day of this menu. */
const MENU_KCAL = 1900;

const known = new Map(foods.map((food) => [food.code, food]));

/**
 * Throws for an unknown name. Since the whole menu is looked up on import, a misspelt food fails
 * at once and not only on the day it is served.
 */
function foodOf(name: string): FoodProduct {
  const food = known.get(`ovra:${name}`);
  if (!food) throw new Error(`No such food: ${name}`);
  return food;
}

/**
 * Rounds to steps of 5 g: 90 g for somebody who needs 2,280 kcal is 90 × 1.2 = 108, which becomes
 * 110.
 */
const servingOf = ([name, grams]: Serving, share: number) =>
  productToTemplateItem(foodOf(name), 5 * Math.round((grams * share) / 5));

/** Four meals with their items, which have about as much energy as the owner needs. */
export function mealsOf(day: LivedDay, kcal: number) {
  const { ownerId, date } = day;
  // Each meal draws twice, first for the dish and then for the minute. Another draw or another
  // order would change the meals of every day.
  const random = day.random('meals');
  return MENU.map(({ slot, hour, dishes }) => {
    // The draw becomes a whole number from 0 to 99, and nth wraps it: 0.47 gives 47, and 47 % 3 =
    // 2 is the third dish.
    const [title, ...servings] = nth(dishes, Math.floor(100 * random()));
    const id = day.id(slot);
    // Between 10 and 49 minutes past the hour.
    const at = day.at(hour, 10 + Math.floor(random() * 40));
    const items = servings.map((serving) => ({
      ...toMealItem(servingOf(serving, kcal / MENU_KCAL)),
      id: `${id}-${serving[0]}`,
      mealId: id,
    }));
    const eaten = { status: 'confirmed', shareMode: 'private', revision: 1 } as const;
    return { id, ownerId, date, at, slot, title, ...eaten, items };
  });
}

/**
 * Each food once. One that is in several dishes keeps its last amount, so whole-bread has the 60 g
 * from the lentil soup.
 */
const servings = new Map(MENU.flatMap(({ dishes }) => dishes.flatMap(([, ...all]) => all)));
const eaten = [...servings].map(([name, grams]) => ({ product: foodOf(name), grams }));

/** The foods of the menu, a fifth of them favourites, and a fixed meal every ten days. */
export function ownFoods(days: readonly LivedDay[], { ownerId }: LivedOwner): Change[] {
  // Over the years, a hundred others each.
  const others = times(100 * Math.floor(days.length / 365)).map((index) => ({
    product: { ...nth(foods, index), code: `${7_290_000_000_000 + index}` },
    grams: 100,
  }));
  // Uses are spread over every third day, starting again at the end, and each is a minute earlier
  // by the clock: the third food was used on the seventh day at 11:58. The last day is left out,
  // so at least two days are needed. Counts fall from 12 to 1 and stay there.
  const used = [...eaten, ...others].map((food, index) => ({
    ...food,
    usedAt: nth(days.slice(0, -1), 3 * index).at(12, -index),
    useCount: Math.max(1, 12 - index),
  }));
  const datesOf = (at: string) => ({ createdAt: at, updatedAt: at });
  return [
    {
      into: 'food_usage',
      rows: used.map(({ product, grams, usedAt, useCount }) => ({
        id: `food_usage_${ownerId}_${product.code}`,
        ownerId,
        product,
        lastAmountG: grams,
        useCount,
        lastUsedAt: usedAt,
      })),
    },
    {
      into: 'food_favorite',
      rows: used
        .filter((_, index) => index % 5 === 0)
        .map(({ product, grams, usedAt }) => ({
          id: `food_${ownerId}_${product.code}`,
          ownerId,
          product,
          defaultAmountG: grams,
          ...datesOf(usedAt),
        })),
    },
    {
      into: 'meal_template',
      rows: times(1 + days.length / 10).map((index) => {
        // Goes through the slots first and then to their next dish: number 5 is lunch (5 % 4 = 1)
        // with its second dish (floor(5 / 4) = 1). With 25 days there are three fixed meals, since
        // 3.5 is cut off.
        const { dishes } = nth(MENU, index);
        const [title, ...all] = nth(dishes, Math.floor(index / MENU.length));
        const items = all.map((serving) => servingOf(serving, 1));
        const at = nth(days, 7 * index).at(12);
        return { id: `fixed-${ownerId}-${index}`, ownerId, title, items, ...datesOf(at) };
      }),
    },
  ];
}
