import { phoneMinuteOf } from '@/platform/zone-clock';
import { fill } from './fill';
import { common } from './he/common';
import { weekdays } from './he/language';
import { screenTime } from './he/screen-time';

export { he } from './he';
export { dictionaries, getStrings, isRtl, SUPPORTED_LANGUAGES } from './languages';

// Text between these two marks keeps its own left-to-right order inside a Hebrew sentence.
const ISOLATE = '\u2066';
const END_ISOLATE = '\u2069';
const MINUS = '\u2212';
const LEFT_TO_RIGHT_MINUS = '\u200e-';

/** 7 is "07". */
export const twoDigits = (value: number) => String(value).padStart(2, '0');

/** Same output as `Intl.NumberFormat`, which is slow to load at startup. */
export function formatNumber(value: number, digits = 0): string {
  const size = Math.abs(value);
  // Rounds the decimal notation, since 1.005 is slightly less than that in binary.
  const rounded = size < 1e-6 ? 0 : Math.round(Number(`${size}e${digits}`)) / 10 ** digits;
  const [whole = '', decimals] = rounded.toFixed(digits).split('.');
  const grouped = whole.replace(/\B(?=(\d{3})+$)/g, ',');
  const sign = value < 0 && rounded > 0 ? LEFT_TO_RIGHT_MINUS : '';
  return `${sign}${grouped}${decimals ? `.${decimals}` : ''}`;
}

/** One decimal, unless it is zero: "5", "5.4". */
export function formatTenths(value: number): string {
  const tenths = Math.round(value * 10) / 10;
  return formatNumber(tenths, Number.isInteger(tenths) ? 0 : 1);
}

/** A ratio as a whole percentage: 1 is 100%. */
export function formatPercent(ratio: number): string {
  return `${Math.round(ratio * 100)}%`;
}

export function formatVolume(ml: number): string {
  return ml < 1000
    ? `${formatNumber(ml)} ${common.ml}`
    : `${formatNumber(ml / 1000, 1)} ${common.litres}`;
}

/** "2 ש׳ 15 דק׳". */
export function formatDuration(minutes: number): string {
  const total = Math.round(minutes);
  const hours = Math.floor(total / 60);
  const rest = total % 60;
  const hoursText = `${formatNumber(hours)} ${common.hoursShort}`;
  const restText = `${formatNumber(rest)} ${common.minutesShort}`;
  if (hours === 0) return restText;
  return rest === 0 ? hoursText : `${hoursText} ${restText}`;
}

/** "2 שעות ו-5 דקות". */
export function formatScreenTimeDuration(value: number): string {
  if (value > 0 && value < 1) return screenTime.underMinute;
  const total = Number.isFinite(value) ? Math.max(0, Math.round(value)) : 0;
  const hours = Math.floor(total / 60);
  const minutes = total % 60;
  const hoursText =
    hours === 1 ? screenTime.oneHour : fill(screenTime.hours, { hours: formatNumber(hours) });
  const minutesText =
    minutes === 1
      ? screenTime.oneMinute
      : fill(screenTime.minutes, { minutes: formatNumber(minutes) });
  if (hours === 0) return minutesText;
  if (minutes === 0) return hoursText;
  return fill(screenTime.hoursAndMinutes, { hours: hoursText, minutes: minutesText });
}

/** A countdown: 75 seconds are "01:15". */
export function formatClock(value: number): string {
  const total = Math.max(0, Math.round(value));
  return `${twoDigits(Math.floor(total / 60))}:${twoDigits(total % 60)}`;
}

/** A duration of sleep: 425 minutes are "7:05". */
export function formatHoursMinutes(minutes: number): string {
  const total = Math.max(0, Math.round(minutes));
  return `${Math.floor(total / 60)}:${twoDigits(total % 60)}`;
}

/** The letter of a day "YYYY-MM-DD". */
export function weekdayShort(dayKey: string): string {
  // Midnight UTC, so that the device's time zone cannot move the day.
  return weekdays[new Date(`${dayKey}T00:00:00Z`).getUTCDay()] ?? '';
}

export function formatDate(dayKey: string): string {
  return dayKey.split('-').reverse().join('.');
}

/** Not used by a screen yet. */
export function formatDateWithWeekday(dayKey: string): string {
  return `${common.day} ${weekdayShort(dayKey)}, ${formatDate(dayKey)}`;
}

/** The hours and minutes that the phone's clock shows. */
export function formatTimeOfDay(instant: string | number): string {
  return formatClock(phoneMinuteOf(new Date(instant)));
}

/** Isolates a time, a version or a code, so that it keeps its order inside Hebrew text. */
export function ltr(value: string | number): string {
  return `${ISOLATE}${value}${END_ISOLATE}`;
}

/** A signed change, isolated so that the sign stays in front of the number in Hebrew text. */
export function formatSigned(value: number, digits = 0): string {
  const sign = value > 0 ? '+' : value < 0 ? MINUS : '';
  return ltr(`${sign}${formatNumber(Math.abs(value), digits)}`);
}

export function formatRange(low: number, high: number, digits = 0): string {
  if (low === high) return formatNumber(low, digits);
  return ltr(`${formatNumber(low, digits)}–${formatNumber(high, digits)}`);
}

export function formatDateRange(from: string, to: string): string {
  return ltr(`${formatDate(from)}–${formatDate(to)}`);
}
