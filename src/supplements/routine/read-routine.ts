import { readDevicePermission } from '@/permissions/device-permissions';
import { type DateKey, dateKeyOf, minuteOfDayInZone } from '@/store/days';
import { getSupplementLogs } from '@/store/supplement-logs';
import { getEverySupplement } from '@/store/supplements';
import type { SupplementLogRow, SupplementRow } from '@/store/tables/supplements';
import type { Store } from '@/store/types';
import { dosesForDate, type SupplementDose } from '../doses';
import type { SupplementReminder } from '../reminder-rules';
import { nextSupplementOccurrence, type SupplementOccurrence } from '../reminder-times';
import { getSupplementReminders } from '../supplement-reminders';

/** The routine, and what was logged on one day. */
export type RoutineDay = {
  date: DateKey;
  items: SupplementRow[];
  /** Includes removed items, of which the day may have logs. */
  everyItem: SupplementRow[];
  reminders: SupplementReminder[];
  logs: SupplementLogRow[];
  doses: SupplementDose[];
  /** The next occurrence of each reminder, by the item's id; null if it is off. */
  next: Record<string, SupplementOccurrence | null>;
  /** Whether the phone shows notifications; null if no reminder is enabled. */
  isAllowed: boolean | null;
};

export async function readRoutine(
  store: Store,
  ownerId: string,
  date: DateKey,
  timeZone: string,
): Promise<RoutineDay> {
  const [everyItem, reminders, logs] = await Promise.all([
    getEverySupplement(store, ownerId),
    getSupplementReminders(store, ownerId),
    getSupplementLogs(store, ownerId, date),
  ]);
  const items = everyItem.filter(({ active }) => active === 1);
  const now = new Date();
  const clock = { minute: minuteOfDayInZone(now, timeZone), timeZone };
  const isToday = date === dateKeyOf(now, timeZone);
  const doses = dosesForDate(items, reminders, logs, date, isToday ? clock : undefined);
  const next = Object.fromEntries(
    reminders.map((reminder) => [
      reminder.supplementId,
      nextSupplementOccurrence(reminder, timeZone),
    ]),
  );
  const rings = reminders.some(({ enabled }) => enabled);
  const isAllowed = rings ? (await readDevicePermission('notifications')) === 'granted' : null;
  return { date, items, everyItem, reminders, logs, doses, next, isAllowed };
}
