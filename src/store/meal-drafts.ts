import type { MealItemInput } from './meal-rules';
import { getMealById, newItem } from './meals';
import { inOwnersTurn } from './owners-turn';
import type { Change, LockedStore, Store } from './types';

type UnfinishedMeal = {
  ownerId: string;
  mealId: string;
  title: string;
  items: readonly MealItemInput[];
};

const inPlaceOfItems = (mealId: string, items: readonly MealItemInput[]): Change[] => [
  { from: 'meal_item', where: { mealId } },
  { into: 'meal_item', rows: items.map((item) => newItem(mealId, item)) },
];

export function saveMealItems(
  store: LockedStore,
  mealId: string,
  items: readonly MealItemInput[],
): Promise<void> {
  return store.change(inPlaceOfItems(mealId, items));
}

/** What an unfinished meal holds so far, for whoever comes back to it. A confirmed one stays as it is. */
export function saveMealDraft(
  store: Store,
  { ownerId, mealId, title, items }: UnfinishedMeal,
): Promise<void> {
  const write = async (store: LockedStore) => {
    const stored = await getMealById(store, ownerId, mealId);
    if (stored?.meal.status !== 'draft') return;
    await store.change([
      ...inPlaceOfItems(mealId, items),
      { into: 'meal', rows: [{ ...stored.meal, title: title.trim() }] },
    ]);
  };
  // It is written with every key, and counts nowhere before it is confirmed.
  return inOwnersTurn(store, ownerId, write, { quiet: true });
}
