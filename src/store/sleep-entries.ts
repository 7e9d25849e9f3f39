/*
 * Saves the manually entered sleep of a day and reads entries back by date. Saving looks up the
 * day's manual entry under the owner's lock, derives the duration and the next revision, and hands
 * the row and its operation to the store in one change.
 */
import { MINUTE_MS } from '@/platform/time-units';
import { type DateKey, weekDays } from './days';
import { newId } from './new-id';
import { enqueueOperation } from './operations';
import { withWorkoutOwnerLock } from './owner-lock';
import type { SleepEntryRow } from './tables/sleep';
import type { Store } from './types';

function minutesAsleep(asleepAt: string | null, wokeAt: string | null): number | null {
  if (!asleepAt || !wokeAt) return null;
  // Swapped, equal or unparsable times give null, as NaN is not above 0. The sign is tested before
  // rounding, so 20 seconds give 0 rather than null.
  const minutes = (Date.parse(wokeAt) - Date.parse(asleepAt)) / MINUTE_MS;
  return minutes > 0 ? Math.round(minutes) : null;
}

/**
 * Saves the manual entry of a day, of which there is one: saving again replaces it. Not used by a screen
 * yet.
 */
export function saveSleep(
  store: Store,
  {
    timezone,
    ...night
  }: Pick<
    SleepEntryRow,
    'ownerId' | 'date' | 'inBedAt' | 'estimatedAsleepAt' | 'wokeAt' | 'awakenings' | 'morningFeel'
  > & { timezone: string },
): Promise<void> {
  const { ownerId, date } = night;
  // The lookup has to happen inside the lock: two saves that read the same revision would both
  // write the next one. The inner store deliberately shadows the outer one.
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    // Filtering by source keeps a measured entry of the same day from being overwritten.
    const [stored] = await store.all('sleep_entry', { where: { ownerId, date, source: 'manual' } });
    const durationMinutes = minutesAsleep(night.estimatedAsleepAt, night.wokeAt);
    const revision = (stored?.revision ?? 0) + 1;
    const entry: SleepEntryRow = {
      ...night,
      id: stored?.id ?? newId('sleep'),
      source: 'manual',
      sourceId: null,
      durationMinutes,
      revision,
      createdAt: stored?.createdAt ?? new Date().toISOString(),
    };
    // The operation id contains the revision, so a second save of the same day gets an id of its
    // own, ending in _2. The time zone goes to the operation and not into the row.
    await store.change([
      { into: 'sleep_entry', rows: [entry] },
      await enqueueOperation(store, {
        id: `op_sleep_${ownerId}_${date}_${revision}`,
        ownerId,
        kind: 'sleep.upsert',
        payload: { date, durationMinutes, revision },
        timezone,
      }),
    ]);
  });
}

/** Nights that were entered or imported; measured ones are in `sleep_night`. */
export function getSleepRange(
  store: Store,
  ownerId: string,
  dates: readonly DateKey[],
): Promise<SleepEntryRow[]> {
  // The list matches entries on any of the given dates; days without an entry are simply absent.
  return store.all('sleep_entry', { where: { ownerId, date: dates } });
}

/** Not used by a screen yet. */
export function getSleepWeek(store: Store, ownerId: string, day: DateKey) {
  return getSleepRange(store, ownerId, weekDays(day));
}
