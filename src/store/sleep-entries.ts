import type { DateKey } from './days';
import type { SleepEntryRow } from './tables/sleep';
import type { Store } from './types';

/** Nights written down by hand, beside those that the phone measured. */
export function getSleepEntries(
  store: Store,
  ownerId: string,
  dates: readonly DateKey[],
): Promise<SleepEntryRow[]> {
  return store.all('sleep_entry', { where: { ownerId, date: dates } });
}
