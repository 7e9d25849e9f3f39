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

/** A meal that somebody eats again and again. */
export type FixedMeal = Omit<MealTemplateRow, 'items'> & { items: MealTemplateItem[] };

/** The latest first. */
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

/** With the id of a fixed meal it takes that one's place. */
export async function saveMealTemplate(
  store: Store,
  ownerId: string,
  title: string,
  items: readonly MealTemplateItem[],
  id = newId('meal_template'),
): Promise<FixedMeal> {
  const named = title.trim().slice(0, MEAL_LIMITS.titleLength);
  if (named === '') throw new Error('Invalid meal template');
  const valid = validatedTemplateItems(items);
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const stored = await store.get('meal_template', id);
    if (stored && stored.ownerId !== ownerId) throw new Error('Template owner mismatch');
    const now = new Date().toISOString();
    const createdAt = stored?.createdAt ?? now;
    const meal = { id, ownerId, title: named, items: valid, createdAt, updatedAt: now };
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
  /** Without it, the meal that people have at this hour. */
  slot?: MealSlot | null;
  timezone: string;
  title: string;
  items: readonly MealTemplateItem[];
};

/** Puts the items into a day as one confirmed meal, whose id is the answer. */
export async function addSavedMealToDay(store: Store, input: SavedMealInput): Promise<string> {
  const { slot, items, ...when } = input;
  if (input.title.trim() === '' || items.length === 0) throw new Error('Empty meal');
  if (items.length > MEAL_LIMITS.items) throw new Error('Too many meal items');
  const { meal } = await createConfirmedMeal(store, {
    ...when,
    slot: slot ?? mealSlotNow(input.timezone),
    shareMode: 'private',
    photoUri: null,
    items: items.map(toMealItem),
  });
  return meal.id;
}
