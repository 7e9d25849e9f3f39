/*
 * Reads and writes meals with their items. A meal starts as a draft or is created confirmed at
 * once; `confirmMeal` turns a draft into a confirmed one, and a deletion marks the row instead of
 * removing it. Reads join `meal` and `meal_item` in code and leave deleted meals out. The writers
 * that take a plain `Store` run under the owner's lock, while `saveMealItems` takes the locked
 * store that such a callback receives. Confirming and deleting also queue an operation, in the
 * same `store.change` as the meal row.
 */
import type { DateKey } from './days';
import type { MealShareMode, MealSlot } from './enums';
import { type MealItemInput, validateNewMeal } from './meal-rules';
import { newId } from './new-id';
import { type Nutrition, nutritionOf, totalKnownNutrition } from './nutrients';
import { enqueueOperation } from './operations';
import { withWorkoutOwnerLock } from './owner-lock';
import { softDelete } from './soft-delete';
import type { MealItemRow, MealRow } from './tables/meals';
import type { LockedStore, Store } from './types';

export type MealWithItems = { meal: MealRow; items: MealItemRow[] };

/** A nutrient is null if no item has a value for it, and 0 if there are no items. */
type MealTotals = Nutrition & { unconfirmedCount: number };

type NewMeal = {
  ownerId: string;
  date: DateKey;
  slot: MealSlot;
  photoUri: string | null;
};

/** Null for deleted meals, which stay in the table, and for those of other owners. */
async function getStoredMeal(
  store: Store,
  ownerId: string,
  mealId: string,
): Promise<MealRow | null> {
  const meal = await store.get('meal', mealId);
  // A missing meal gives undefined here, which equals no owner id, so `deletedAt` is read only
  // from a row that exists.
  return meal?.ownerId === ownerId && !meal.deletedAt ? meal : null;
}

export async function getMealById(
  store: Store,
  ownerId: string,
  mealId: string,
): Promise<MealWithItems | null> {
  const meal = await getStoredMeal(store, ownerId, mealId);
  // Null passes straight through `&&`, so the items are queried only for a meal the owner may see.
  return meal && { meal, items: await store.all('meal_item', { where: { mealId } }) };
}

export async function getMeals(
  store: Store,
  ownerId: string,
  date: DateKey,
): Promise<MealWithItems[]> {
  const stored = await store.all('meal', { where: { ownerId, date }, orderBy: { column: 'at' } });
  const meals = stored.filter(({ deletedAt }) => !deletedAt);
  // Without meals there are no ids to look up, so the second query is skipped.
  if (meals.length === 0) return [];
  // One query fetches the items of all the day's meals, and the next line deals them out by
  // `mealId`. A meal without items gets an empty list.
  const items = await store.all('meal_item', { where: { mealId: meals.map(({ id }) => id) } });
  return meals.map((meal) => ({ meal, items: items.filter(({ mealId }) => mealId === meal.id) }));
}

export function totalsFromMeals(meals: readonly MealWithItems[]): MealTotals {
  // Drafts add nothing to the totals; they are only counted. With two confirmed meals and one
  // draft, `unconfirmedCount` is 3 - 2 = 1.
  const confirmed = meals.filter(({ meal }) => meal.status === 'confirmed');
  const items = confirmed.flatMap((meal) => meal.items);
  const totals = totalKnownNutrition(items);
  return {
    ...nutritionOf((name) => {
      const total = items.length === 0 ? 0 : totals[name];
      // Rounds the sum, not the single items: three items of 0.4 g add up to 1.2 and show as 1,
      // where rounding each first would give 0.
      return total === null ? null : Math.round(total);
    }),
    unconfirmedCount: meals.length - confirmed.length,
  };
}

function draftOf({ ownerId, date, slot, photoUri }: NewMeal, at: string): MealRow {
  return {
    id: newId('meal'),
    ownerId,
    date,
    at,
    slot,
    title: '',
    photoUri,
    status: 'draft',
    estimateSource: null,
    shareMode: 'private',
    note: null,
    revision: 1,
    createdAt: at,
    confirmedAt: null,
    deletedAt: null,
  };
}

export function newItem(mealId: string, item: MealItemInput): MealItemRow {
  // The fields after the spread win, so an id or meal id that came along with the input is
  // replaced.
  return { ...item, id: newId('item'), mealId, name: item.name.trim() };
}

export function createMealDraft(store: Store, input: NewMeal): Promise<MealRow> {
  return withWorkoutOwnerLock(store, input.ownerId, async (store) => {
    // The time is taken inside the callback, so it is that of the write and not of the call.
    const meal = draftOf(input, new Date().toISOString());
    await store.upsert('meal', meal);
    return meal;
  });
}

export async function createConfirmedMeal(
  store: Store,
  input: NewMeal & {
    timezone: string;
    title: string;
    shareMode: MealShareMode;
    items: readonly MealItemInput[];
    now?: Date;
  },
): Promise<MealWithItems> {
  const { now = new Date(), shareMode, ownerId } = input;
  // The result is not used, so only an exception can stop an invalid meal. It runs before the lock
  // is requested and before a row is built.
  validateNewMeal(input, now);
  const at = now.toISOString();
  const meal: MealRow = {
    ...draftOf(input, at),
    title: input.title.trim(),
    shareMode,
    status: 'confirmed',
    confirmedAt: at,
  };
  const items = input.items.map((item) => newItem(meal.id, item));
  // Items and meal go into one change, so that a confirmed meal is not stored without its items.
  await withWorkoutOwnerLock(store, ownerId, (store) =>
    store.change([
      { into: 'meal_item', rows: items },
      { into: 'meal', rows: [meal] },
    ]),
  );
  return { meal, items };
}

/** Replaces the items of a meal. Not used by a screen yet: `updateMeal` does it too. */
export function saveMealItems(
  store: LockedStore,
  mealId: string,
  items: readonly MealItemInput[],
): Promise<void> {
  // The order matters: the new rows carry the same `mealId`, so a removal after the insertion
  // would delete them too. Items get new ids on each save, and an empty list just clears the meal.
  return store.change([
    { from: 'meal_item', where: { mealId } },
    { into: 'meal_item', rows: items.map((item) => newItem(mealId, item)) },
  ]);
}

/**
 * Confirms a draft. Confirming again with another title or share mode fails. Not used by a screen yet:
 * `updateMeal` confirms too.
 */
export function confirmMeal(
  store: Store,
  input: {
    ownerId: string;
    mealId: string;
    title: string;
    shareMode: MealShareMode;
    timezone: string;
  },
): Promise<void> {
  const { ownerId, mealId, title, shareMode, timezone } = input;
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const meal = await getStoredMeal(store, ownerId, mealId);
    if (!meal) throw new Error('ארוחה לא נמצאה');
    const confirmed: MealRow = {
      ...meal,
      title,
      shareMode,
      status: 'confirmed',
      confirmedAt: new Date().toISOString(),
      revision: meal.revision + 1,
    };
    // The operation is built before `store.change` is called. If its id is already queued with
    // another title or share mode, `enqueueOperation` rejects and the meal row stays as it was.
    await store.change([
      { into: 'meal', rows: [confirmed] },
      await enqueueOperation(store, {
        id: `op_confirm_${mealId}`,
        ownerId,
        kind: 'meal.confirm',
        payload: { mealId, title, shareMode },
        baseRevision: meal.revision,
        timezone,
      }),
    ]);
  });
}

/** Takes the owner's lock, so that an edit in progress cannot restore the meal. */
export function deleteMeal(
  store: Store,
  ownerId: string,
  mealId: string,
  timezone: string,
): Promise<void> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const meal = await getStoredMeal(store, ownerId, mealId);
    // A meal that is missing, already deleted or another owner's is left alone without an error,
    // and no operation is queued.
    if (!meal) return;
    await store.change([
      { into: 'meal', rows: [softDelete(meal, new Date().toISOString())] },
      await enqueueOperation(store, {
        id: `op_delmeal_${mealId}`,
        ownerId,
        kind: 'meal.delete',
        payload: { mealId },
        timezone,
      }),
    ]);
  });
}
