const HOUR_MS = 3_600_000;

/** The first instant of a day "YYYY-MM-DD", found by asking what day it is until it changes. */
export function startOfDay(date: string, timeZone: string): number {
  // Sweden writes its days the way we do.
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
