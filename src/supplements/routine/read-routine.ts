import type { DateKey } from '@/store/days';
import { getSupplementLogs } from '@/store/supplement-logs';
import type { SupplementLogRow, SupplementRow } from '@/store/tables/supplements';
import type { Store } from '@/store/types';
import { checkReminderDelivery, type ReminderDelivery } from '../reminder-delivery';
import type { SupplementReminder } from '../reminder-rules';
import { nextSupplementOccurrence, type SupplementOccurrence } from '../reminder-times';
import { getSupplementReminders } from '../supplement-reminders';

/** What somebody takes, and what became of it on one day. */
export type RoutineDay = {
  date: DateKey;
  items: SupplementRow[];
  /** Also what was taken off the routine: the day may have known it. */
  everyItem: SupplementRow[];
  reminders: SupplementReminder[];
  logs: SupplementLogRow[];
  /** When each enabled reminder comes next, by the item's id. */
  next: Record<string, SupplementOccurrence>;
  /** Null as long as nothing is to ring. */
  delivery: ReminderDelivery | null;
};

export async function readRoutine(
  store: Store,
  ownerId: string,
  date: DateKey,
  timeZone: string,
): Promise<RoutineDay> {
  const [everyItem, reminders, logs] = await Promise.all([
    store.all('supplement', { where: { ownerId } }),
    getSupplementReminders(store, ownerId),
    getSupplementLogs(store, ownerId, date),
  ]);
  const items = everyItem.filter(({ active }) => active === 1);
  const next = Object.fromEntries(
    reminders.flatMap((reminder) => {
      const occurrence = nextSupplementOccurrence(reminder, timeZone);
      return occurrence ? [[reminder.supplementId, occurrence]] : [];
    }),
  );
  const rings = reminders.some(({ enabled }) => enabled);
  const delivery = rings ? await checkReminderDelivery() : null;
  return { date, items, everyItem, reminders, logs, next, delivery };
}
