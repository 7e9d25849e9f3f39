import { type DateKey, isCalendarDay } from '@/store/days';
import { MEAL_SLOTS, type MealSlot } from '@/store/enums';

/** A meal of one day, for which a screen was opened. */
export type ChosenMeal = { date: DateKey; slot: MealSlot };

/** As the router hands them over: a parameter that an address names twice comes as a list. */
export type MealRouteParams = { date?: string | string[]; slot?: string | string[] };

export const firstOf = (param: string | string[] | undefined) => [param].flat()[0];

/** The day and the meal that an address names; null for what it does not name or cannot mean. */
export function readMealRoute(params: MealRouteParams, today: DateKey) {
  const date = firstOf(params.date);
  const slot = firstOf(params.slot);
  return {
    date: isCalendarDay(date) && date <= today ? date : null,
    slot: MEAL_SLOTS.find((known) => known === slot) ?? null,
  };
}

/** The meal that an address names; null unless it names both its day and which one it is. */
export function chosenMealOf(params: MealRouteParams, today: DateKey): ChosenMeal | null {
  const { date, slot } = readMealRoute(params, today);
  return date && slot ? { date, slot } : null;
}

/** The address of a screen that works for a meal: `mealRoute('/food', { date, slot })`. */
export function mealRoute(path: string, params: Record<string, string | null | undefined>): string {
  const given = Object.entries(params).flatMap(([name, value]) =>
    value ? `${name}=${encodeURIComponent(value)}` : [],
  );
  return given.length > 0 ? `${path}?${given.join('&')}` : path;
}

/** Where a stored meal is corrected. */
export const mealAddress = (mealId: string) => `/meal/${encodeURIComponent(mealId)}`;
