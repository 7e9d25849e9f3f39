import { type DateKey, isCalendarDay } from '@/store/days';
import { MEAL_SLOTS, type MealSlot } from '@/store/enums';

/** The day and slot of the meal for which a screen was opened. */
export type MealCaptureContext = { date: DateKey; slot: MealSlot };

/** Route parameters. One that occurs several times in the URL is a list. */
export type MealRouteParams = { date?: string | string[]; slot?: string | string[] };

export const firstOf = (param: string | string[] | undefined) => [param].flat()[0];

/** Parses the parameters. Missing and invalid values are null. */
export function readMealRoute(params: MealRouteParams, today: DateKey) {
  const date = firstOf(params.date);
  const slot = firstOf(params.slot);
  return {
    date: isCalendarDay(date) && date <= today ? date : null,
    slot: MEAL_SLOTS.find((value) => value === slot) ?? null,
  };
}

/** The meal for which the food library works, or null unless both parameters are valid. */
export function readMealContext(
  params: MealRouteParams,
  today: DateKey,
): MealCaptureContext | null {
  const { date, slot } = readMealRoute(params, today);
  return date && slot ? { date, slot } : null;
}

/** The meal that the capture screen creates. Invalid parameters fall back to today and the default slot. */
export function resolveMealCaptureContext(
  params: MealRouteParams,
  today: DateKey,
  defaultSlot: MealSlot,
): MealCaptureContext {
  const { date, slot } = readMealRoute(params, today);
  return { date: date ?? today, slot: slot ?? defaultSlot };
}

/** A path with the parameters that have a value, such as `mealRoute('/food', { date, slot })`. */
export function mealRoute(path: string, params: Record<string, string | null | undefined>): string {
  const query = Object.entries(params).flatMap(([name, value]) =>
    value ? `${name}=${encodeURIComponent(value)}` : [],
  );
  return query.length > 0 ? `${path}?${query.join('&')}` : path;
}

/** The path of the screen that edits a stored meal. */
export const mealAddress = (mealId: string) => `/meal/${encodeURIComponent(mealId)}`;
