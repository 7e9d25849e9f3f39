import { dequal } from 'dequal';
import type { DateKey } from '@/store/days';
import type { MealSlot } from '@/store/enums';
import { MEAL_LIMITS, validateMealEditItem } from '@/store/meal-rules';
import { createConfirmedMeal } from '@/store/meals';
import { newId } from '@/store/new-id';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { MealTemplateRow } from '@/store/tables/meals';
import type { Store } from '@/store/types';
import { type MealTemplateItem, toMealItem } from './meal-items';
import { mealSlotNow } from './meal-time';

/** A saved list of items that can be added to a day as one meal. */
export type FixedMeal = Omit<MealTemplateRow, 'items'> & { items: MealTemplateItem[] };

/** Ordered by last change, the newest first. */
export async function getMealTemplates(store: Store, ownerId: string): Promise<FixedMeal[]> {
  const rows = await store.all('meal_template', {
    where: { ownerId },
    orderBy: { column: 'updatedAt', direction: 'desc' },
  });
  return rows.map((row) => ({ ...row, items: row.items as MealTemplateItem[] }));
}

function validatedTemplateItems(items: readonly MealTemplateItem[]): MealTemplateItem[] {
  if (items.length < 1 || items.length > MEAL_LIMITS.items) {
    throw new Error('Invalid meal template');
  }
  try {
    for (const item of items) validateMealEditItem(toMealItem(item));
  } catch (cause) {
    throw new Error('Invalid meal template item', { cause });
  }
  return items.map((item) => ({ ...item, name: item.name.trim() }));
}

/** Adds a fixed meal, or replaces the one with this id. An equal one is renewed instead of added again. */
export async function saveMealTemplate(
  store: Store,
  ownerId: string,
  title: string,
  items: readonly MealTemplateItem[],
  id = newId('meal_template'),
): Promise<FixedMeal> {
  const trimmedTitle = title.trim().slice(0, MEAL_LIMITS.titleLength);
  if (trimmedTitle === '') throw new Error('Invalid meal template');
  const valid = validatedTemplateItems(items);
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const namesakes = await store.all('meal_template', { where: { ownerId, title: trimmedTitle } });
    const stored =
      (await store.get('meal_template', id)) ?? namesakes.find(({ items }) => dequal(items, valid));
    if (stored && stored.ownerId !== ownerId) throw new Error('Template owner mismatch');
    const now = new Date().toISOString();
    const meal = {
      id: stored?.id ?? id,
      ownerId,
      title: trimmedTitle,
      items: valid,
      createdAt: stored?.createdAt ?? now,
      updatedAt: now,
    };
    await store.upsert('meal_template', meal);
    return meal;
  });
}

export function removeMealTemplate(store: Store, ownerId: string, id: string): Promise<void> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const stored = await store.get('meal_template', id);
    if (stored?.ownerId === ownerId) await store.remove('meal_template', id);
  });
}

type SavedMealInput = {
  ownerId: string;
  date: DateKey;
  /** Default: the slot of the current hour. */
  slot?: MealSlot | null;
  timezone: string;
  title: string;
  items: readonly MealTemplateItem[];
};

/** Adds the items to a day as one confirmed meal. Resolves with its id. */
export async function addSavedMealToDay(store: Store, input: SavedMealInput): Promise<string> {
  const { slot, items, ...meal } = input;
  if (input.title.trim() === '' || items.length === 0) throw new Error('Empty meal');
  if (items.length > MEAL_LIMITS.items) throw new Error('Too many meal items');
  const created = await createConfirmedMeal(store, {
    ...meal,
    slot: slot ?? mealSlotNow(input.timezone),
    shareMode: 'private',
    photoUri: null,
    items: items.map(toMealItem),
  });
  return created.meal.id;
}
