import { readDevicePermission } from '@/permissions/device-permissions';
import { addDays, type DateKey, dateKeyOf } from '@/store/days';
import { getSupplementLogs } from '@/store/supplement-logs';
import { getEverySupplement } from '@/store/supplements';
import type { SupplementLogRow, SupplementRow } from '@/store/tables/supplements';
import type { Store } from '@/store/types';
import { dosesForDate, nearestDoses, type SupplementDose } from '../doses';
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
  /** What the page lists. On today's, some may still be last night's. */
  shownDoses: SupplementDose[];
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
  const now = Date.now();
  const isToday = date === dateKeyOf(new Date(now), timeZone);
  const [everyItem, reminders, logs, logsBefore] = await Promise.all([
    getEverySupplement(store, ownerId),
    getSupplementReminders(store, ownerId),
    getSupplementLogs(store, ownerId, date),
    isToday ? getSupplementLogs(store, ownerId, addDays(date, -1)) : [],
  ]);
  const items = everyItem.filter(({ active }) => active === 1);
  const doses = dosesForDate(items, reminders, logs, date);
  const shownDoses = isToday
    ? nearestDoses(items, reminders, [...logsBefore, ...logs], timeZone, now)
    : doses;
  const next = Object.fromEntries(
    reminders.map((reminder) => [
      reminder.supplementId,
      nextSupplementOccurrence(reminder, timeZone),
    ]),
  );
  const rings = reminders.some(({ enabled }) => enabled);
  const isAllowed = rings ? (await readDevicePermission('notifications')) === 'granted' : null;
  return { date, items, everyItem, reminders, logs, doses, shownDoses, next, isAllowed };
}
