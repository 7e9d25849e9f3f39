import { HOUR_MS } from '@/platform/time-units';
import { timezoneOffsetMs } from '../zone-clock';

export const localDay = (at: number, timeZone: string) =>
  new Date(at + timezoneOffsetMs(new Date(at), timeZone)).toISOString().slice(0, 10);

/** The first instant of a day "YYYY-MM-DD", by binary search for the change of date. */
export function startOfDay(date: string, timeZone: string): number {
  // The Swedish locale formats dates as YYYY-MM-DD.
  const calendar = new Intl.DateTimeFormat('sv-SE', { timeZone, dateStyle: 'short' });
  let before = Date.parse(date) - 24 * HOUR_MS;
  let within = Date.parse(date) + 24 * HOUR_MS;
  while (within - before > 1) {
    const middle = Math.floor((before + within) / 2);
    if (calendar.format(middle) < date) before = middle;
    else within = middle;
  }
  return within;
}

export function dayAfter(date: string): string {
  return new Date(Date.parse(date) + 24 * HOUR_MS).toISOString().slice(0, 10);
}
