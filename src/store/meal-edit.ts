import type { MealShareMode } from './enums';
import {
  type MealItemInput,
  MealUpdateError,
  measureOf,
  validateMealEdit,
  waterOfDrink,
} from './meal-rules';
import { getMealById, type MealWithItems, newItem } from './meals';
import { NUTRIENT_NAMES } from './nutrients';
import { withWorkoutOwnerLock } from './owner-lock';
import { roundTo } from './rounding';
import type { MealItemRow, MealRow } from './tables/meals';
import type { Store } from './types';

const EDITABLE = ['name', 'amount', 'unit', ...NUTRIENT_NAMES] as const;

/** Water cannot be edited, so it scales with the amount. In another unit the food is the same. */
function scaledWater({ waterMl, amount, unit }: MealItemRow, given: MealItemInput): number | null {
  const isSameMeasure = measureOf(unit) === measureOf(given.unit);
  if (waterMl === null || !(amount > 0) || !isSameMeasure) return waterMl;
  return roundTo((waterMl * given.amount) / amount, 1);
}

function editedItem(stored: MealItemRow, given: MealItemInput): MealItemRow {
  const item: MealItemRow = {
    ...given,
    id: stored.id,
    mealId: stored.mealId,
    name: given.name.trim(),
    waterMl:
      waterOfDrink({ ...given, isBeverage: stored.isBeverage }) ?? scaledWater(stored, given),
    dataSource: stored.dataSource,
    databaseId: stored.databaseId ?? given.databaseId,
    isBeverage: stored.isBeverage,
  };
  const isEdited =
    stored.edited || given.edited || EDITABLE.some((field) => item[field] !== stored[field]);
  return { ...item, edited: isEdited ? 1 : 0 };
}

/** Saves an edit, and confirms a draft. Fails if the meal is no longer at the expected revision. */
export async function updateMeal(
  store: Store,
  input: {
    ownerId: string;
    mealId: string;
    expectedRevision: number;
    title: string;
    shareMode: MealShareMode;
    items: readonly MealItemInput[];
  },
): Promise<MealWithItems> {
  const { ownerId, mealId, expectedRevision, title, shareMode } = input;
  validateMealEdit(input);
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const stored = await getMealById(store, ownerId, mealId);
    if (!stored) throw new MealUpdateError('not-found', 'Meal unavailable');
    if (stored.meal.revision !== expectedRevision) {
      throw new MealUpdateError('conflict', 'Meal changed since it was opened');
    }
    const items = input.items.map((given): MealItemRow => {
      if (given.id === undefined) return { ...newItem(mealId, given), edited: 1 };
      const before = stored.items.find(({ id }) => id === given.id);
      if (before) return editedItem(before, given);
      throw new MealUpdateError('invalid', 'Meal item does not belong to this meal');
    });
    const meal: MealRow = {
      ...stored.meal,
      title: title.trim(),
      shareMode,
      status: 'confirmed',
      confirmedAt: stored.meal.confirmedAt ?? new Date().toISOString(),
      revision: stored.meal.revision + 1,
    };
    // Rewritten as a whole, so that they are stored in the order of the form.
    await store.change([
      { from: 'meal_item', where: { mealId } },
      { into: 'meal_item', rows: items },
      { into: 'meal', rows: [meal] },
    ]);
    return { meal, items };
  });
}
