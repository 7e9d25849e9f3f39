import type { SharingSummary, SharingVisibility } from '@/api/sharing-schemas';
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

export type SharingSwitch = keyof SharingVisibility;

type GroupNumber = {
  /** Field name in the server's API. */
  name: keyof SharingSummary;
  /** The sharing switch it belongs to, titled in `he.groups.sharing`. */
  switch: SharingSwitch;
  read: (day: OwnerDay) => Promise<number | boolean | null>;
  /** Label of its tile on a member's card; without one there is no tile. */
  label?: string;
  /** A privacy setting that withholds it from all groups; shared unless switched off. */
  grant?: 'nutritionNumbers';
};

const { mealCountToday, sharing } = he.groups;

/**
 * The numbers of a day that a member can share with a group, in display order. The upload and
 * the member cards are driven by these rows.
 */
export const GROUP_NUMBERS: readonly GroupNumber[] = [
  {
    name: 'smokingToday',
    switch: 'smoking',
    label: sharing.smoking,
    read: (day) => day.countCigarettes(),
  },
  {
    name: 'mealsToday',
    switch: 'meals',
    label: mealCountToday,
    read: async (day) => (await day.confirmedMeals()).length,
  },
  {
    name: 'mealCaloriesToday',
    switch: 'meals',
    grant: 'nutritionNumbers',
    read: async (day) => sharedMealNutrition(await day.confirmedMeals()).total,
  },
  {
    name: 'mealCaloriesCompleteToday',
    switch: 'meals',
    grant: 'nutritionNumbers',
    read: async (day) => sharedMealNutrition(await day.confirmedMeals()).isComplete,
  },
  {
    name: 'stepsToday',
    switch: 'steps',
    label: sharing.steps,
    async read({ store, ownerId, date, timeZone }) {
      return (await getDailySteps(store, ownerId, date, date, timeZone)).get(date)?.value ?? null;
    },
  },
  {
    name: 'labsCount',
    switch: 'labs',
    label: sharing.labs,
    read: ({ store, ownerId }) => store.count('lab_result', { ownerId, reviewStatus: 'confirmed' }),
  },
  {
    name: 'screenTimeMinutesToday',
    switch: 'screenTime',
    label: sharing.screenTime,
    read: (day) => day.screenTimeMinutes(),
  },
];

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
