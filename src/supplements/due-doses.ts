import type { DateKey } from '@/store/days';
import { getSupplementLogs } from '@/store/supplement-logs';
import { getSupplements } from '@/store/supplements';
import type { SupplementLogRow, SupplementRow } from '@/store/tables/supplements';
import type { Store } from '@/store/types';
import { dosesForDate, isSettled } from './doses';
import type { Dose } from './reminder-notification';
import type { SupplementReminder } from './reminder-rules';
import { getSupplementReminders } from './supplement-reminders';

/** An enabled reminder and its supplement. */
export type ReminderEntry = { reminder: SupplementReminder; item: SupplementRow };

async function readEntries(store: Store, ownerId: string): Promise<ReminderEntry[]> {
  const [reminders, items] = await Promise.all([
    getSupplementReminders(store, ownerId),
    getSupplements(store, ownerId),
  ]);
  return reminders.flatMap((reminder) => {
    const item = items.find(({ id }) => id === reminder.supplementId);
    return reminder.enabled && item ? [{ reminder, item }] : [];
  });
}

/** The owner's enabled reminders, and which of their doses are still due. Reads each day's log once. */
export async function readDueDoses(store: Store, ownerId: string) {
  const entries = await readEntries(store, ownerId);
  const logs = new Map<DateKey, Promise<SupplementLogRow[]>>();

  function logsOf(date: DateKey) {
    const read = logs.get(date) ?? getSupplementLogs(store, ownerId, date);
    logs.set(date, read);
    return read;
  }
  const entryOf = (dose: Dose) =>
    entries.find(({ item }) => item.ownerId === dose.ownerId && item.id === dose.supplementId);

  async function stateOf(dose: Dose, date: DateKey): Promise<'due' | 'settled' | 'unplanned'> {
    const entry = entryOf(dose);
    if (!entry) return 'unplanned';
    const { item, reminder } = entry;
    const doses = dosesForDate([item], [reminder], await logsOf(date), date);
    const planned = doses.find(({ time }) => time === dose.time);
    if (!planned) return 'unplanned';
    return isSettled(planned.log) ? 'settled' : 'due';
  }

  return {
    entries,
    entryOf,
    /** "settled" if the dose was taken or skipped. */
    stateOf,
    isDue: async (dose: Dose, date: DateKey) => (await stateOf(dose, date)) === 'due',
  };
}
export type DueDoses = Awaited<ReturnType<typeof readDueDoses>>;
