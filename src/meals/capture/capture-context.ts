import type { DateKey } from '@/store/days';
import type { MealSlot } from '@/store/row-words';
import { type MealRouteParams, readMealRoute } from '../meal-time';

/** The day and the meal that something is saved for. */
export type MealCaptureContext = { date: DateKey; slot: MealSlot };

export function resolveMealCaptureContext(
  params: MealRouteParams,
  today: DateKey,
  defaultSlot: MealSlot,
): MealCaptureContext {
  const { date, slot } = readMealRoute(params, today);
  return { date: date ?? today, slot: slot ?? defaultSlot };
}
