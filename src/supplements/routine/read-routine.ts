import { readDevicePermission } from '@/permissions/device-permissions';
import type { DateKey } from '@/store/days';
import { getSupplementLogs } from '@/store/supplement-logs';
import { getEverySupplement } from '@/store/supplements';
import type { SupplementLogRow, SupplementRow } from '@/store/tables/supplements';
import type { Store } from '@/store/types';
import { readDueDoses } from '../due-doses';
import { doseOf } from '../reminder-notification';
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
  /** The next occurrence of each enabled reminder, by the item's id. */
  next: Record<string, SupplementOccurrence>;
  /** Whether the phone shows notifications; null if no reminder is enabled. */
  isAllowed: boolean | null;
};

export async function readRoutine(
  store: Store,
  ownerId: string,
  date: DateKey,
  timeZone: string,
): Promise<RoutineDay> {
  const [everyItem, reminders, logs, due] = await Promise.all([
    getEverySupplement(store, ownerId),
    getSupplementReminders(store, ownerId),
    getSupplementLogs(store, ownerId, date),
    readDueDoses(store, ownerId),
  ]);
  const items = everyItem.filter(({ active }) => active === 1);
  const next: RoutineDay['next'] = {};
  for (const { reminder, item } of due.entries) {
    let occurrence = nextSupplementOccurrence(reminder, timeZone);
    // A dose that was logged early doesn't ring.
    while (occurrence && !(await due.isDue(doseOf(item, occurrence.time), occurrence.date))) {
      occurrence = nextSupplementOccurrence(reminder, timeZone, occurrence.at);
    }
    if (occurrence) next[item.id] = occurrence;
  }
  const rings = reminders.some(({ enabled }) => enabled);
  const isAllowed = rings ? (await readDevicePermission('notifications')) === 'granted' : null;
  return { date, items, everyItem, reminders, logs, next, isAllowed };
}
