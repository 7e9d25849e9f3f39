import { formatTimeOfDay, ltr } from '@/i18n/format';
import { type DateKey, dateKeyOf, isCalendarDay, minuteOfDayInZone } from '@/store/days';
import { MEAL_SLOTS, type MealSlot } from '@/store/row-words';

function slotOfHour(hour: number): MealSlot {
  if (hour < 11) return 'breakfast';
  if (hour < 16) return 'lunch';
  return hour < 21 ? 'dinner' : 'snack';
}

/** The meal that people have at this hour where the owner lives. */
export function mealSlotNow(timeZone: string, at = new Date()): MealSlot {
  return slotOfHour(Math.floor(minuteOfDayInZone(at, timeZone) / 60));
}

/** The same by the clock of this device. */
export const mealSlotOnDevice = (at = new Date()) => slotOfHour(at.getHours());

/**
 * When a meal was eaten, as text. One that was added to an earlier day was written down later, and
 * nobody knows its time: it has none.
 */
export function mealClock(meal: { at: string; date: DateKey }, timeZone: string): string[] {
  const isOfDay = dateKeyOf(new Date(meal.at), timeZone) === meal.date;
  return isOfDay ? [ltr(formatTimeOfDay(meal.at))] : [];
}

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

/** The address of a screen that works for a meal: `mealRoute('/food', { date, slot })`. */
export function mealRoute(path: string, params: Record<string, string | null | undefined>): string {
  const given = Object.entries(params).flatMap(([name, value]) =>
    value ? `${name}=${encodeURIComponent(value)}` : [],
  );
  return given.length > 0 ? `${path}?${given.join('&')}` : path;
}

/** Where a stored meal is corrected. */
export const mealAddress = (mealId: string) => `/meal/${encodeURIComponent(mealId)}`;
