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

/** Replaces the meal's items, in one transaction with the other changes. */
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

/** Saves an unfinished meal, so that it can be resumed. Does nothing once the meal is confirmed. */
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
  // Quiet: written with every keystroke, while drafts count in no total.
  return withWorkoutOwnerLock(store, ownerId, write, { quiet: true });
}
