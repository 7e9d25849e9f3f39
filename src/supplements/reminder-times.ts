import { HOUR_MS, MINUTE_MS } from '@/platform/time-units';
import {
  addDays,
  type DateKey,
  dateKeyOf,
  isCalendarDay,
  minuteOfDayInZone,
  rangeDays,
  timezoneOffsetMs,
} from '@/store/days';
import { reminderOccursOn, type SupplementReminder } from './reminder-rules';

/** Far enough from any time of a day to be before or after a clock change on that day. */
const AROUND_MS = 36 * HOUR_MS;

/** `at` in ms. */
export type SupplementOccurrence = { date: DateKey; time: string; at: number };

export function minuteOf(time: string): number {
  const [hour = 0, minute = 0] = time.split(':').map(Number);
  return hour * 60 + minute;
}

/**
 * The instant of a local time, in ms. Of a time that a clock change repeats it is the first one, and of
 * a time that it skips, the first minute afterwards.
 */
export function reminderInstant(date: DateKey, time: string, timeZone: string): number {
  const asUtc = Date.parse(`${date}T${time}:00Z`);
  const offsets = [-AROUND_MS, 0, AROUND_MS].map((distance) =>
    timezoneOffsetMs(new Date(asUtc + distance), timeZone),
  );
  const earliest = asUtc - Math.max(...offsets);
  const latest = asUtc - Math.min(...offsets);
  const wanted = minuteOf(time);
  const isOn = (at: number, isTime: (minute: number) => boolean) =>
    dateKeyOf(new Date(at), timeZone) === date && isTime(minuteOfDayInZone(new Date(at), timeZone));

  for (const at of [earliest, latest]) if (isOn(at, (minute) => minute === wanted)) return at;
  for (let at = earliest; at <= latest + HOUR_MS; at += MINUTE_MS) {
    if (isOn(at, (minute) => minute >= wanted)) return at;
  }
  throw new Error('Invalid reminder time zone');
}

/** The most recent instant of this local time, in ms. */
export function lastInstant(time: string, timeZone: string, now = Date.now()): number {
  const today = dateKeyOf(new Date(now), timeZone);
  const at = reminderInstant(today, time, timeZone);
  return at <= now ? at : reminderInstant(addDays(today, -1), time, timeZone);
}

/** This day of the coming months. Months without it are left out: the 31st never becomes the 30th. */
function monthDays(monthDay: number, today: DateKey, months: number): DateKey[] {
  const [year = 0, month = 0] = today.split('-').map(Number);
  return Array.from({ length: months }, (_, ahead) => {
    const first = new Date(Date.UTC(year, month - 1 + ahead)).toISOString();
    return first.slice(0, 8) + String(monthDay).padStart(2, '0');
  }).filter(isCalendarDay);
}

/** The next occurrences of each of the reminder's times, the earliest first. */
export function monthlyReminderOccurrences(
  reminder: SupplementReminder,
  timeZone: string,
  now = Date.now(),
  count = 3,
): SupplementOccurrence[] {
  const { enabled, frequency, monthDay, times } = reminder;
  if (!enabled || frequency !== 'monthly' || !monthDay) return [];
  const today = dateKeyOf(new Date(now), timeZone);
  const days = monthDays(monthDay, today, count + 13);
  return times
    .flatMap((time) =>
      days
        // One of them may have passed today.
        .slice(0, count + 1)
        .map((date) => ({ date, time, at: reminderInstant(date, time, timeZone) }))
        .filter(({ at }) => at > now)
        .slice(0, count),
    )
    .sort((one, other) => one.at - other.at);
}

export function nextSupplementOccurrence(
  reminder: SupplementReminder,
  timeZone: string,
  now = Date.now(),
): SupplementOccurrence | null {
  if (reminder.frequency === 'monthly') {
    return monthlyReminderOccurrences(reminder, timeZone, now, 1)[0] ?? null;
  }
  const today = dateKeyOf(new Date(now), timeZone);
  for (const date of rangeDays(today, addDays(today, 7))) {
    if (!reminderOccursOn(reminder, date)) continue;
    for (const time of reminder.times) {
      const at = reminderInstant(date, time, timeZone);
      if (at > now) return { date, time, at };
    }
  }
  return null;
}

const HALF_DAY_MINUTES = 720;

/**
 * The day of the dose whose reminder rang at this instant, in ms: the one on which `time` is nearest to
 * it. The phone may ring late, after midnight or by the clock of another time zone.
 */
export function dayOfOccurrence(rangAt: number, time: string, timeZone: string): DateKey {
  const instant = new Date(rangAt);
  const day = dateKeyOf(instant, timeZone);
  const late = minuteOfDayInZone(instant, timeZone) - minuteOf(time);
  if (late < -HALF_DAY_MINUTES) return addDays(day, -1);
  return late > HALF_DAY_MINUTES ? addDays(day, 1) : day;
}
