import { addDays, type DateKey, dateKeyOf, timeZoneOfPhone } from '@/store/days';
import { getSupplementLogs } from '@/store/supplement-logs';
import { getSupplements } from '@/store/supplements';
import type { SupplementLogRow, SupplementRow } from '@/store/tables/supplements';
import type { Store } from '@/store/types';
import { dosesForDate, isSettled, type SupplementDose } from './doses';
import type { Dose } from './reminder-notification';
import type { SupplementReminder } from './reminder-rules';
import { reminderInstant } from './reminder-times';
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

const MIN_EARLY_MS = 18 * 3_600_000;

/**
 * An evening dose that is logged shortly after midnight was most likely that of the evening before, as
 * the page already shows the new day. The dose of the new day still has to ring.
 */
function isMeantForNightBefore({ time, log }: SupplementDose): boolean {
  if (!time || !log || !isSettled(log)) return false;
  const zone = timeZoneOfPhone();
  const loggedAt = new Date(log.at);
  const before = reminderInstant(log.date, time, zone) - loggedAt.getTime();
  return before > MIN_EARLY_MS && dateKeyOf(loggedAt, zone) === log.date;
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

  async function plannedOn(dose: Dose, date: DateKey) {
    const entry = entryOf(dose);
    const doses = entry && dosesForDate([entry.item], [entry.reminder], await logsOf(date), date);
    return doses?.find(({ time }) => time === dose.time);
  }

  async function stateOf(dose: Dose, date: DateKey): Promise<'due' | 'settled' | 'unplanned'> {
    const planned = await plannedOn(dose, date);
    if (!planned) return 'unplanned';
    if (isSettled(planned.log) && !isMeantForNightBefore(planned)) return 'settled';
    const next = await plannedOn(dose, addDays(date, 1));
    return next && isMeantForNightBefore(next) ? 'settled' : 'due';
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
