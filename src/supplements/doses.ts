import { compareNames } from '@/i18n/name-order';
import type { DateKey } from '@/store/days';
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
): SupplementDose[] {
  const minute = (time: string | null) => minuteOf(time ?? '12:00');
  for (const log of logs) {
    if (!isSettled(log) || doses.some(({ slot }) => slot === log.slot)) continue;
    const time = timeOfSlot(log.slot);
    const distance = (dose: SupplementDose) => Math.abs(minute(dose.time) - minute(time));
    const [next] = doses
      .filter(({ log }) => log === null)
      .sort((one, other) => distance(one) - distance(other));
    if (next) Object.assign(next, { slot: log.slot, time, log });
  }
  return doses;
}

/** The doses of a day by the current schedule, the earliest first. */
export function dosesForDate(
  items: readonly SupplementRow[],
  reminders: readonly SupplementReminder[],
  logs: readonly SupplementLogRow[],
  date: DateKey,
): SupplementDose[] {
  const dosesOf = (item: SupplementRow): SupplementDose[] => {
    const reminder = reminders.find(({ supplementId }) => supplementId === item.id) ?? null;
    // The schedule applies even if its notifications are off.
    const plan = reminder?.enabled || reminder?.frequency ? reminder : null;
    if (plan && !reminderDateMatches(plan, date)) return [];
    const itsLogs = logs.filter(
      (log) => log.ownerId === item.ownerId && log.supplementId === item.id && log.date === date,
    );
    const times = plan ? plan.times : [null];
    const doses = times.map((time) => {
      const slot = time ? reminderSlot(time) : item.timingKey;
      return { item, reminder, slot, time, log: itsLogs.find((log) => log.slot === slot) ?? null };
    });
    return assignEarlierLogs(doses, itsLogs);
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
