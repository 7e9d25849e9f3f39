import { z } from 'zod';
import { he } from '@/i18n/he';
import type { DateKey } from './days';
import { getDailySteps } from './health-samples';
import type { MealWithItems } from './meals';
import type { Store } from './types';

/** What the rows below read from. Functions are called only for numbers that are shared. */
export type OwnerDay = {
  store: Store;
  ownerId: string;
  date: DateKey;
  timeZone: string;
  countCigarettes: () => Promise<number>;
  confirmedMeals: () => Promise<readonly MealWithItems[]>;
  screenTimeMinutes: () => Promise<number | null>;
};

type GroupNumber = {
  /** Field name in the server's API. */
  name: string;
  /** The sharing switch it belongs to, titled in `he.groups.sharing`. */
  switch: keyof typeof he.groups.sharing;
  schema: z.ZodType<number | boolean>;
  read: (day: OwnerDay) => Promise<number | boolean | null>;
  /** Label of its tile on a member's card; without one there is no tile. */
  label?: string;
  /** A privacy setting that withholds it from all groups; shared unless switched off. */
  grant?: 'nutritionNumbers';
};

const { mealCountToday, sharing } = he.groups;

/** Larger numbers are errors, and refused. */
const upTo = (most: number) => z.number().min(0).max(most);

/**
 * The numbers of a day that a member can share with a group, in display order. Upload, validation,
 * the local server and the member cards are driven by these rows.
 */
const rows = [
  {
    name: 'smokingToday',
    switch: 'smoking',
    label: sharing.smoking,
    schema: upTo(1000),
    read: (day) => day.countCigarettes(),
  },
  {
    name: 'mealsToday',
    switch: 'meals',
    label: mealCountToday,
    schema: upTo(1000),
    read: async (day) => (await day.confirmedMeals()).length,
  },
  {
    name: 'mealCaloriesToday',
    switch: 'meals',
    grant: 'nutritionNumbers',
    schema: upTo(100_000),
    read: async (day) => sharedMealNutrition(await day.confirmedMeals()).total,
  },
  {
    name: 'mealCaloriesCompleteToday',
    switch: 'meals',
    grant: 'nutritionNumbers',
    schema: z.boolean(),
    read: async (day) => sharedMealNutrition(await day.confirmedMeals()).isComplete,
  },
  {
    name: 'stepsToday',
    switch: 'steps',
    label: sharing.steps,
    schema: upTo(300_000),
    async read({ store, ownerId, date, timeZone }) {
      return (await getDailySteps(store, ownerId, date, date, timeZone)).get(date)?.value ?? null;
    },
  },
  {
    name: 'labsCount',
    switch: 'labs',
    label: sharing.labs,
    schema: upTo(1_000_000),
    read: ({ store, ownerId }) => store.count('lab_result', { ownerId, reviewStatus: 'confirmed' }),
  },
  {
    name: 'screenTimeMinutesToday',
    switch: 'screenTime',
    label: sharing.screenTime,
    // The longest day has 25 hours.
    schema: upTo(1500),
    read: (day) => day.screenTimeMinutes(),
  },
] as const satisfies readonly GroupNumber[];

type Row = (typeof rows)[number];
export type SharingSwitch = Row['switch'];
export type GroupNumberSchemas = { [Each in Row as Each['name']]: Each['schema'] };

export const GROUP_NUMBERS: readonly (GroupNumber & Pick<Row, 'name' | 'switch'>)[] = rows;

/** In display order. */
export const MEMBER_SHARE_KEYS: readonly SharingSwitch[] = [
  ...new Set(GROUP_NUMBERS.map((number) => number.switch)),
];

const isKnown = (kcal: number | null): kcal is number =>
  kcal !== null && Number.isFinite(kcal) && kcal >= 0;

/** Total calories of the given meals, and whether every item has them; null if none has. */
export function sharedMealNutrition(meals: readonly Pick<MealWithItems, 'items'>[]) {
  const all = meals.flatMap(({ items }) => items.map(({ kcal }) => kcal));
  const known = all.filter(isKnown);
  if (known.length === 0) return { total: null, isComplete: null };
  return {
    total: Math.round(known.reduce((sum, kcal) => sum + kcal, 0)),
    isComplete: known.length === all.length && meals.every(({ items }) => items.length > 0),
  };
}
