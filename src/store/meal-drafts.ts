import type { MealItemInput } from './meal-rules';
import { getMealById, newItem } from './meals';
import { withWorkoutOwnerLock } from './owner-lock';
import type { Change, LockedStore, Store } from './types';

type UnfinishedMeal = {
  ownerId: string;
  mealId: string;
  title: string;
  items: readonly MealItemInput[];
};

/** In place of all that the meal had. What else is given is written with them, or nothing is. */
export function saveMealItems(
  store: LockedStore,
  mealId: string,
  items: readonly MealItemInput[],
  others: readonly Change[] = [],
): Promise<void> {
  return store.change([
    { from: 'meal_item', where: { mealId } },
    { into: 'meal_item', rows: items.map((item) => newItem(mealId, item)) },
    ...others,
  ]);
}

/** What an unfinished meal holds so far, for whoever comes back to it. A confirmed one stays as it is. */
export function saveMealDraft(
  store: Store,
  { ownerId, mealId, title, items }: UnfinishedMeal,
): Promise<void> {
  const write = async (store: LockedStore) => {
    const stored = await getMealById(store, ownerId, mealId);
    if (stored?.meal.status !== 'draft') return;
    const meal = { ...stored.meal, title: title.trim() };
    await saveMealItems(store, mealId, items, [{ into: 'meal', rows: [meal] }]);
  };
  // It is written with every key, and counts nowhere before it is confirmed.
  return withWorkoutOwnerLock(store, ownerId, write, { quiet: true });
}
