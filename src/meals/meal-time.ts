import { formatTimeOfDay, ltr } from '@/i18n/format';
import { dateKeyOf, minuteOfDayInZone, timeZoneOfPhone } from '@/store/days';
import { MEAL_SLOTS, type MealSlot } from '@/store/enums';
import type { MealRow } from '@/store/tables/meals';

function slotOfHour(hour: number): MealSlot {
  if (hour < 11) return 'breakfast';
  if (hour < 16) return 'lunch';
  return hour < 21 ? 'dinner' : 'snack';
}

/** The meal slot of the current hour in the owner's time zone. */
export function mealSlotNow(timeZone: string, at = new Date()): MealSlot {
  return slotOfHour(Math.floor(minuteOfDayInZone(at, timeZone) / 60));
}

/** The favourites folder for the current hour in the phone's time zone. */
export const favoriteFolderNow = () => mealSlotNow(timeZoneOfPhone());

/** The slot under which a stored meal is listed. Unknown slots count as snacks. */
export const listedSlot = (slot: string | null): MealSlot =>
  MEAL_SLOTS.find((value) => value === slot) ?? 'snack';

/**
 * The local time of a meal or drink as text, in a list to be joined with other texts. Empty for an entry
 * that was added on a later day, since its timestamp is the time of writing.
 */
export function timeEaten({ at, date }: Pick<MealRow, 'at' | 'date'>, timeZone: string): string[] {
  return dateKeyOf(new Date(at), timeZone) === date ? [ltr(formatTimeOfDay(at))] : [];
}
