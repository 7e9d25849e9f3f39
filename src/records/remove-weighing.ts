import type { DateKey } from '@/store/days';
import { getProfile } from '@/store/profile';
import type { Change, Store } from '@/store/types';
import { withWorkoutOwnerLock } from '@/store/write-chains';
import { buildWeightTimeline, weightDateKey } from './weight-timeline';

/** Takes a day's weight out of the record. The profile goes on with the last one that is left. */
export async function removeWeighing(
  store: Store,
  ownerId: string,
  date: DateKey,
  timeZone: string,
): Promise<void> {
  const isOfDay = (measuredAt: string) => weightDateKey(measuredAt, timeZone) === date;
  await withWorkoutOwnerLock(store, ownerId, async (store) => {
    const rows = await store.all('body_measurement', { where: { ownerId, kind: 'weight' } });
    const wrong = rows.filter(({ measuredAt }) => isOfDay(measuredAt));
    const changes: Change[] = [
      { from: 'body_measurement', where: { id: wrong.map(({ id }) => id) } },
    ];
    const profile = await getProfile(store, ownerId);
    if (profile?.weightMeasuredAt && isOfDay(profile.weightMeasuredAt)) {
      const left = rows.filter((row) => !wrong.includes(row));
      const last = buildWeightTimeline(left, ownerId, null, timeZone).at(-1);
      const weight = { weightKg: last?.valueKg ?? null, weightMeasuredAt: last?.date ?? null };
      const updatedAt = new Date().toISOString();
      changes.push({
        into: 'profile',
        rows: [{ ...profile, ...weight, updatedAt, revision: (profile.revision ?? 0) + 1 }],
      });
    }
    await store.change(changes);
  });
}
