import { foods } from '@server/fixtures/foods';
import type { FoodProduct } from '@/api/food-schemas';
import { productToTemplateItem, toMealItem } from '@/meals/meal-items';
import type { MealSlot } from '@/store/enums';
import type { Change } from '@/store/types';
import type { TestRow } from '@/testing/stores';
import { type LivedDay, type LivedOwner, oneOf, times } from './days';

type Serving = readonly [food: string, grams: number];

const MENU: readonly { slot: MealSlot; hour: number; dishes: readonly [string, ...Serving[]][] }[] =
  [
    {
      slot: 'breakfast',
      hour: 7,
      dishes: [
        ['יוגורט עם גרנולה ובננה', ['yoghurt', 200], ['granola', 40], ['banana', 120]],
        ['לחם עם קוטג׳ ומלפפון', ['whole-bread', 60], ['cottage', 100], ['cucumber', 100]],
        ['חביתה וסלט', ['omelette', 120], ['israeli-salad', 150], ['whole-bread', 30]],
      ],
    },
    {
      slot: 'lunch',
      hour: 13,
      dishes: [
        ['עוף עם אורז וסלט', ['chicken-breast', 150], ['rice', 160], ['israeli-salad', 150]],
        ['מג׳דרה עם יוגורט', ['majadra', 250], ['yoghurt', 100], ['tomato', 120]],
        ['סלמון עם בטטה', ['salmon', 150], ['sweet-potato', 200], ['zucchini', 150]],
      ],
    },
    {
      slot: 'snack',
      hour: 16,
      dishes: [
        ['תפוח ושקדים', ['apple', 180], ['almonds', 20], ['dark-chocolate', 10]],
        ['קפה ותמרים', ['coffee', 200], ['dates', 48], ['walnuts', 15]],
      ],
    },
    {
      slot: 'dinner',
      hour: 19,
      dishes: [
        ['שקשוקה', ['shakshuka', 250], ['whole-bread', 60], ['israeli-salad', 100]],
        ['פיתה עם חומוס', ['pita', 100], ['hummus', 60], ['pickles', 50]],
        ['מרק עדשים', ['lentil-soup', 350], ['whole-bread', 30], ['feta', 30]],
      ],
    },
  ];

const known = new Map(foods.map((food) => [food.code, food]));

function foodOf(name: string): FoodProduct {
  const food = known.get(`ovra:${name}`);
  if (!food) throw new Error(`No such food: ${name}`);
  return food;
}

export function mealsOf(day: LivedDay, { ownerId }: LivedOwner) {
  const meals: TestRow<'meal'>[] = [];
  const items: TestRow<'meal_item'>[] = [];
  for (const { slot, hour, dishes } of MENU) {
    // Today's dishes are fixed, so that tests can look for them.
    const [title, ...servings] = (day.ago === 0 && dishes[0]) || oneOf(dishes, day);
    const id = `meal-${ownerId}-${day.date}-${slot}`;
    const at = day.at(hour, Math.floor(day.chance() * 50));
    const eaten = { status: 'confirmed', shareMode: 'private', revision: 1 } as const;
    meals.push({ id, ownerId, date: day.date, at, slot, title, ...eaten });
    for (const [name, grams] of servings) {
      const item = toMealItem(productToTemplateItem(foodOf(name), grams));
      items.push({ ...item, id: `${id}-${name}`, mealId: id });
    }
  }
  return { meals, items };
}

/** 100 used foods a year, a fifth of them favourites, and a fixed meal every ten days. */
export function ownFoods(days: readonly LivedDay[], { ownerId }: LivedOwner): Change[] {
  const usedAt = days.at(-1)?.at(12) ?? '';
  const products = times(Math.ceil(days.length / 3.65)).flatMap((index) => {
    const food = foods[index % foods.length];
    const ingredients = 'קמח חיטה מלאה, מים, שמרים, מלח, '.repeat(8);
    return food ? { ...food, code: `${7_290_000_000_000 + index}`, ingredients } : [];
  });
  const rowOf = (product: FoodProduct) => ({ id: product.code, ownerId, product });
  const dates = { createdAt: usedAt, updatedAt: usedAt };
  return [
    {
      into: 'food_usage',
      rows: products.map((product, index) => ({
        ...rowOf(product),
        lastAmountG: 100,
        useCount: 1 + (index % 40),
        lastUsedAt: usedAt,
      })),
    },
    {
      into: 'food_favorite',
      rows: products
        .filter((_, index) => index % 5 === 0)
        .map((product) => ({ ...rowOf(product), ...dates, defaultAmountG: 100 })),
    },
    {
      into: 'meal_template',
      rows: days
        .filter((_, index) => index % 10 === 0)
        .map((day) => {
          const [title, ...servings] = oneOf(oneOf(MENU, day).dishes, day);
          const items = servings.map(([name, grams]) => productToTemplateItem(foodOf(name), grams));
          return { id: `fixed-${day.date}`, ownerId, title, items, ...dates };
        }),
    },
  ];
}
