import { compareNames } from '@/i18n/name-order';
import { addDays, type DateKey, dateKeyOf, minuteOfDayInZone } from '@/store/days';
import type { SupplementLogRow, SupplementRow } from '@/store/tables/supplements';
import { reminderDateMatches, type SupplementReminder } from './reminder-rules';
import { minuteOf } from './reminder-times';

/** A planned or logged dose of one day. */
export type SupplementDose = {
  item: SupplementRow;
  reminder: SupplementReminder | null;
  /** Identifies the dose in the log among the item's doses of the day. */
  slot: string;
  /** Null for a dose that may be taken at any time. */
  time: string | null;
  log: SupplementLogRow | null;
};

/** Identifies a dose among those of a day. */
export const doseKey = ({ item, slot }: { item: { id: string }; slot: string }) =>
  `${item.id}:${slot}`;

const SLOT_PREFIX = 'reminder:';

export const reminderSlot = (time: string) => SLOT_PREFIX + time;

/** The planned time of a slot; null for a dose without one. */
export const timeOfSlot = (slot: string) =>
  slot.startsWith(SLOT_PREFIX) ? slot.slice(SLOT_PREFIX.length) : null;

/** Whether the dose was taken or skipped. A postponed one is still open. */
export const isSettled = (log: Pick<SupplementLogRow, 'status'> | null | undefined) =>
  log?.status === 'taken' || log?.status === 'skipped';

const MIN_EARLY_MINUTES = 18 * 60;

/**
 * An evening dose that is logged shortly after midnight was most likely that of the evening before, as
 * the page already shows the new day. The dose of the new day still has to ring.
 */
export function isMeantForNightBefore(
  log: SupplementLogRow,
  reminder: SupplementReminder,
  timeZone: string,
): boolean {
  const time = timeOfSlot(log.slot);
  if (!time || !isSettled(log)) return false;
  const loggedAt = new Date(log.at);
  return (
    minuteOf(time) - minuteOfDayInZone(loggedAt, timeZone) > MIN_EARLY_MINUTES &&
    dateKeyOf(loggedAt, timeZone) === log.date &&
    reminderDateMatches(reminder, addDays(log.date, -1))
  );
}

/** Whether the log may be that of a dose at this time. */
type Covers = (log: SupplementLogRow, time: string | null) => boolean;

/** Untimed doses come last. */
const compareDoses = (one: SupplementDose, other: SupplementDose) =>
  (one.time ?? '99:99').localeCompare(other.time ?? '99:99') ||
  compareNames(one.item.name, other.item.name);

/**
 * Assigns a dose that was logged at a time of an earlier schedule to the nearest open one. Otherwise a
 * dose would be offered again after its reminder is moved to another time.
 */
function assignEarlierLogs(
  doses: SupplementDose[],
  logs: readonly SupplementLogRow[],
  covers: Covers,
): SupplementDose[] {
  const minute = (time: string | null) => minuteOf(time ?? '12:00');
  for (const log of logs) {
    if (!isSettled(log) || doses.some(({ slot }) => slot === log.slot)) continue;
    const time = timeOfSlot(log.slot);
    const distance = (dose: SupplementDose) => Math.abs(minute(dose.time) - minute(time));
    const [next] = doses
      .filter((dose) => !isSettled(dose.log) && covers(log, dose.time))
      .sort((one, other) => distance(one) - distance(other));
    if (next) Object.assign(next, { slot: log.slot, time, log });
  }
  return doses;
}

/**
 * The doses of a day by the current schedule, the earliest first. With `now`, which is for today only, a
 * log that was meant for the night before stands until the dose is due again.
 */
export function dosesForDate(
  items: readonly SupplementRow[],
  reminders: readonly SupplementReminder[],
  logs: readonly SupplementLogRow[],
  date: DateKey,
  now?: { minute: number; timeZone: string },
): SupplementDose[] {
  const dosesOf = (item: SupplementRow): SupplementDose[] => {
    const reminder = reminders.find(({ supplementId }) => supplementId === item.id) ?? null;
    // The schedule applies even if its notifications are off.
    const plan = reminder?.enabled || reminder?.frequency ? reminder : null;
    if (plan && !reminderDateMatches(plan, date)) return [];
    const itsLogs = logs.filter(
      (log) => log.ownerId === item.ownerId && log.supplementId === item.id && log.date === date,
    );
    const covers: Covers = (log, time) => {
      const isDue = now && plan && time && minuteOf(time) <= now.minute;
      return !isDue || !isMeantForNightBefore(log, plan, now.timeZone);
    };
    const times = plan ? plan.times : [null];
    const doses = times.map((time) => {
      const slot = time ? reminderSlot(time) : item.timingKey;
      const log = itsLogs.find((log) => log.slot === slot && covers(log, time)) ?? null;
      return { item, reminder, slot, time, log };
    });
    return assignEarlierLogs(doses, itsLogs, covers);
  };
  return items.flatMap(dosesOf).sort(compareDoses);
}

export function routineDaySummary(doses: readonly SupplementDose[]) {
  return {
    planned: doses.length,
    taken: doses.filter(({ log }) => log?.status === 'taken').length,
    remaining: doses.filter(({ log }) => !isSettled(log)).length,
  };
}
