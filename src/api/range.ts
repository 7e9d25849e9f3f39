import type { DateKey } from '@/store/days';

/** Without an end, the server chooses it. */
export type DayRange = { from?: DateKey; to?: DateKey };

export function inRange({ from, to }: DayRange = {}): string {
  const query = new URLSearchParams({ ...(from && { from }), ...(to && { to }) }).toString();
  return query && `?${query}`;
}
