import { DAY_MS, HOUR_MS } from '@/platform/time-units';
import { DEFAULT_TIMEZONE, timezoneOffsetMs } from '@/platform/zone-clock';

export {
  DEFAULT_TIMEZONE,
  isTimeZone,
  minuteOfDayInZone,
  timeZoneOfPhone,
  timezoneOffsetMs,
} from '@/platform/zone-clock';

/** A local calendar day, "YYYY-MM-DD". Keys sort as text in calendar order. */
export type DateKey = string;

const KEY = /^(\d{4})-(\d{2})-(\d{2})$/;

export function isDateKey(value: unknown): value is DateKey {
  return typeof value === 'string' && KEY.test(value);
}

/** The day as midnight UTC, where no clock change can shift it. */
function utcMidnight(key: DateKey): number {
  const parts = typeof key === 'string' ? KEY.exec(key) : null;
  if (!parts) {
    throw new RangeError(`מפתח יום לא תקין: ${String(key)}. נדרש פורמט YYYY-MM-DD`);
  }
  return Date.UTC(Number(parts[1]), Number(parts[2]) - 1, Number(parts[3]));
}

function keyOfParts(year: number, month: number, day: number): DateKey {
  const pad = (value: number, length: number) => String(value).padStart(length, '0');
  return `${pad(year, 4)}-${pad(month, 2)}-${pad(day, 2)}`;
}

function keyOfUtc(ms: number): DateKey {
  const date = new Date(ms);
  return keyOfParts(date.getUTCFullYear(), date.getUTCMonth() + 1, date.getUTCDate());
}

export function dateKeyOf(instant: Date, zone = DEFAULT_TIMEZONE): DateKey {
  return keyOfUtc(instant.getTime() + timezoneOffsetMs(instant, zone));
}

export function startOfZonedDay(key: DateKey, zone = DEFAULT_TIMEZONE): Date {
  const guess = utcMidnight(key);
  const firstOffset = timezoneOffsetMs(new Date(guess), zone);
  const candidate = new Date(guess - firstOffset);
  const secondOffset = timezoneOffsetMs(candidate, zone);
  if (firstOffset === secondOffset) return candidate;
  // The clocks move near the start of this day; some zones skip midnight altogether.
  const corrected = new Date(guess - secondOffset);
  return dateKeyOf(corrected, zone) === keyOfUtc(guess)
    ? corrected
    : new Date(corrected.getTime() + HOUR_MS);
}

/** Exclusive: the start of the next day. */
export function endOfZonedDay(key: DateKey, zone = DEFAULT_TIMEZONE): Date {
  return startOfZonedDay(addDays(key, 1), zone);
}

export function zonedDayLengthHours(key: DateKey, zone = DEFAULT_TIMEZONE): number {
  return (endOfZonedDay(key, zone).getTime() - startOfZonedDay(key, zone).getTime()) / HOUR_MS;
}

export function addDays(key: DateKey, count: number): DateKey {
  return keyOfUtc(utcMidnight(key) + count * DAY_MS);
}

/** Unlike `isDateKey`, refuses days that do not exist, such as February 30. */
export function isCalendarDay(value: unknown): value is DateKey {
  return isDateKey(value) && addDays(value, 0) === value;
}

export function diffDays(from: DateKey, to: DateKey): number {
  const start = utcMidnight(from);
  return Math.round((utcMidnight(to) - start) / DAY_MS);
}

/** Weekdays, 0 for Sunday. */
export const EVERY_DAY = [0, 1, 2, 3, 4, 5, 6];

export const inWeekOrder = (days: readonly unknown[]) =>
  EVERY_DAY.filter((day) => days.includes(day));

/** 0 for Sunday to 6 for Saturday. */
export function dayOfWeek(key: DateKey): number {
  return new Date(utcMidnight(key)).getUTCDay();
}

export function startOfWeek(key: DateKey, weekStartsOn = 0): DateKey {
  return addDays(key, -((dayOfWeek(key) - weekStartsOn + 7) % 7));
}

export function endOfWeek(key: DateKey, weekStartsOn = 0): DateKey {
  return addDays(startOfWeek(key, weekStartsOn), 6);
}

export function weekDays(key: DateKey, weekStartsOn = 0): DateKey[] {
  const first = startOfWeek(key, weekStartsOn);
  return EVERY_DAY.map((offset) => addDays(first, offset));
}

export function rangeDays(from: DateKey, to: DateKey): DateKey[] {
  const days: DateKey[] = [];
  const last = utcMidnight(to);
  for (let ms = utcMidnight(from); ms <= last; ms += DAY_MS) days.push(keyOfUtc(ms));
  return days;
}

/** The instant after which a week's standing no longer changes. */
export function weekCloseInstant(
  key: DateKey,
  zone = DEFAULT_TIMEZONE,
  weekStartsOn = 0,
  graceHours = 48,
): Date {
  const following = addDays(endOfWeek(key, weekStartsOn), 1);
  return new Date(startOfZonedDay(following, zone).getTime() + graceHours * HOUR_MS);
}
