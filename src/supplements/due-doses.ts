import type { DateKey } from '@/store/days';
import { getSupplementLogs } from '@/store/supplement-logs';
import { getSupplements } from '@/store/supplements';
import type { SupplementLogRow, SupplementRow } from '@/store/tables/supplements';
import type { Store } from '@/store/types';
import { dosesForDate, isSettled } from './doses';
import type { Dose } from './reminder-notification';
import type { SupplementReminder } from './reminder-rules';
import { getSupplementReminders } from './supplement-reminders';

/** An enabled reminder, and what it is about. */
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

/** What the owner is reminded of, and what of it is still to be taken. */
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

  return {
    entries,
    entryOf,
    /** Whether it is still called as the reminder says. */
    isNamed(dose: Dose & { name?: string | undefined }): boolean {
      const item = entryOf(dose)?.item;
      return item !== undefined && item.name === (dose.name ?? item.name);
    },
    /** Whether it is planned for that day, and was neither taken nor skipped. */
    async isDue(dose: Dose, date: DateKey): Promise<boolean> {
      const entry = entryOf(dose);
      if (!entry) return false;
      const { item, reminder } = entry;
      const doses = dosesForDate([item], [reminder], await logsOf(date), date);
      return doses.some(({ time, log }) => time === dose.time && !isSettled(log));
    },
  };
}
export type DueDoses = Awaited<ReturnType<typeof readDueDoses>>;
