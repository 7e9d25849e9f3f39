import type { MealItemInput } from './meal-rules';
import { getMealById, newItem } from './meals';
import type { Store } from './types';
import { withWorkoutOwnerLock } from './write-chains';

type UnfinishedMeal = {
  ownerId: string;
  mealId: string;
  title: string;
  items: readonly MealItemInput[];
};

/** What an unfinished meal holds so far, for whoever comes back to it. A confirmed one stays as it is. */
export function saveMealDraft(
  store: Store,
  { ownerId, mealId, title, items }: UnfinishedMeal,
): Promise<void> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const stored = await getMealById(store, ownerId, mealId);
    if (stored?.meal.status !== 'draft') return;
    await store.change([
      { from: 'meal_item', where: { mealId } },
      { into: 'meal_item', rows: items.map((item) => newItem(mealId, item)) },
      { into: 'meal', rows: [{ ...stored.meal, title: title.trim() }] },
    ]);
  });
}
