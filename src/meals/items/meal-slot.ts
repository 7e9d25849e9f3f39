import { MEAL_SLOTS, type MealSlot } from '@/store/row-words';

/** Where a stored meal is listed: one that says nothing of it was had in between. */
export const listedSlot = (slot: string | null): MealSlot =>
  MEAL_SLOTS.find((known) => known === slot) ?? 'snack';
