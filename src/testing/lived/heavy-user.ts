import type { Database } from '@/platform/database/types';
import { addDays, type DateKey, endOfZonedDay, rangeDays } from '@/store/days';
import { SqliteStore } from '@/store/sqlite-store';
import { importSamples } from '@/testing/samples';
import type { TestRow, TestStore } from '@/testing/stores';
import { stepSamples } from './body';
import { type LivedOwner, livedDay } from './days';
import { liveThrough } from './live-through';

export const HEAVY_USER: LivedOwner = { ownerId: 'heavy-user', timeZone: 'Asia/Jerusalem' };

/**
 * Fills the record of somebody who smokes with so many whole days, and with their steps. A year has
 * 4,000 step samples, 1,500 meals of three items, 3,500 drinks, 2,200 cigarettes, 2,200 doses of
 * medicine, 365 weighings and 250 workouts.
 */
export async function liveForYears(
  record: Database,
  person: TestRow<'profile'> & { ownerId: string },
  length: number,
  lastDay: DateKey,
) {
  const owner = { ...HEAVY_USER, ownerId: person.ownerId };
  const store: TestStore = new SqliteStore({ open: async () => record });
  await store.init();
  await store.upsert('profile', { ...person, timezone: owner.timeZone, flags: ['smoker'] });
  const days = rangeDays(addDays(lastDay, 1 - length), lastDay).map((date) =>
    livedDay(owner, date),
  );
  for (let start = 0; start < days.length; start += 365) {
    const samples = days.slice(start, start + 365).flatMap((day) => stepSamples(day));
    await importSamples(store, samples, owner.timeZone);
  }
  const lastMoment = new Date(endOfZonedDay(lastDay, owner.timeZone).getTime() - 1);
  await liveThrough(record, owner.ownerId, lastMoment, length);
}
