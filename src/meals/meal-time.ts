import { formatClock, ltr } from '@/i18n/format';
import { dateKeyOf, minuteOfDayInZone, timeZoneOfPhone } from '@/store/days';
import { MEAL_SLOTS, type MealSlot } from '@/store/enums';
import type { MealRow } from '@/store/tables/meals';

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
export const favoriteFolderNow = () => mealSlotNow(timeZoneOfPhone());

/** Where a stored meal is listed: one that says nothing of it was had in between. */
export const listedSlot = (slot: string | null): MealSlot =>
  MEAL_SLOTS.find((known) => known === slot) ?? 'snack';

/** After midnight an evening may go on. */
const NIGHT_MS = 5 * 60 * 60 * 1000;

/**
 * When something was eaten or drunk, as text, by the clock of that place. What was added to an earlier
 * day was written down later, and nobody knows its time: it has none.
 */
export function timeEaten(
  { at, date, timezone }: Pick<MealRow, 'at' | 'date' | 'timezone'>,
  timeZone: string,
): string[] {
  const eatenAt = new Date(at);
  const zone = timezone ?? timeZone;
  const evening = new Date(eatenAt.getTime() - NIGHT_MS);
  const isOfDay = [eatenAt, evening].some((instant) => dateKeyOf(instant, zone) === date);
  return isOfDay ? [ltr(formatClock(minuteOfDayInZone(eatenAt, zone)))] : [];
}
