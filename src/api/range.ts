import type { DateKey } from '@/store/days';

/** The server chooses an end that is missing. */
export type DayRange = { from?: DateKey; to?: DateKey };

export function rangeQuery({ from, to }: DayRange = {}): string {
  const query = new URLSearchParams({ ...(from && { from }), ...(to && { to }) }).toString();
  return query && `?${query}`;
}
