import { compareNames } from '@/i18n/name-order';
import { HOUR_MS } from '@/platform/time-units';
import { addDays, type DateKey, dateKeyOf } from '@/store/days';
import type { SupplementLogRow, SupplementRow } from '@/store/tables/supplements';
import { reminderDateMatches, type SupplementReminder } from './reminder-rules';
import { minuteOf, reminderInstant } from './reminder-times';

/** A planned or logged dose. */
export type SupplementDose = {
  item: SupplementRow;
  reminder: SupplementReminder | null;
  /** The day it is logged for. */
  date: DateKey;
  /** Identifies the dose in the log among the item's doses of the day. */
  slot: string;
  /** Null for a dose that may be taken at any time. */
  time: string | null;
  log: SupplementLogRow | null;
};

export const doseKey = ({ item, date, slot }: SupplementDose) => `${item.id}:${date}:${slot}`;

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

/** The dose of 00:30 is that of the night before, not the one which is due at 23:00 the same day. */
const MAX_MOVED_MINUTES = 16 * 60;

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
    const delay = (dose: SupplementDose) => minute(dose.time) - minute(time);
    const [next] = doses
      .filter((dose) => !isSettled(dose.log) && delay(dose) <= MAX_MOVED_MINUTES)
      .sort((one, other) => Math.abs(delay(one)) - Math.abs(delay(other)));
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
      const log = itsLogs.find((log) => log.slot === slot) ?? null;
      return { item, reminder, date, slot, time, log };
    });
    return assignEarlierLogs(doses, itsLogs);
  };
  return items.flatMap(dosesOf).sort(compareDoses);
}

const HALF_DAY_MS = 12 * HOUR_MS;

/**
 * Today's doses, but last night's in place of one that is more than half a day away: it can still be
 * logged after midnight, and a pill that was just taken isn't offered again.
 */
export function nearestDoses(
  items: readonly SupplementRow[],
  reminders: readonly SupplementReminder[],
  logs: readonly SupplementLogRow[],
  timeZone: string,
  now = Date.now(),
): SupplementDose[] {
  const today = dateKeyOf(new Date(now), timeZone);
  const instantOf = ({ date, time }: SupplementDose) =>
    time ? reminderInstant(date, time, timeZone) : now;
  const nearestOf = (item: SupplementRow) => {
    const lastNight = dosesForDate([item], reminders, logs, addDays(today, -1));
    return dosesForDate([item], reminders, logs, today).map((dose, index) => {
      // Both days follow the same times.
      const before = lastNight[index];
      if (!before || isSettled(dose.log)) return dose;
      // An item that was added since had no dose last night.
      const isNew = !before.log && Date.parse(item.createdAt) > instantOf(before);
      // One that was just logged stays: the press would seem lost, and the next one count for tonight.
      const wasJustLogged = now - Date.parse(before.log?.at ?? '') < HOUR_MS;
      const isNear = instantOf(dose) - now <= HALF_DAY_MS - (wasJustLogged ? HOUR_MS : 0);
      return isNear || isNew ? dose : before;
    });
  };
  return items.flatMap(nearestOf).sort(compareDoses);
}

export function routineDaySummary(doses: readonly SupplementDose[]) {
  return {
    planned: doses.length,
    taken: doses.filter(({ log }) => log?.status === 'taken').length,
    remaining: doses.filter(({ log }) => !isSettled(log)).length,
  };
}
