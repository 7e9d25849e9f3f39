import type { DateKey } from '@/store/days';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { getProfile } from '@/store/profile';
import type { Change, Store } from '@/store/types';
import { profileWeightChange } from '@/store/weight';
import { buildWeightTimeline, weightDateKey } from './weight-timeline';

/** Deletes a day's weight. If the profile has it, the profile gets the latest remaining one. */
export function removeWeight(
  store: Store,
  ownerId: string,
  date: DateKey,
  timeZone: string,
): Promise<void> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const isOfDay = (at: string) => weightDateKey(at, timeZone) === date;
    const rows = await store.all('body_measurement', { where: { ownerId, kind: 'weight' } });
    const removed = rows.filter(({ measuredAt }) => isOfDay(measuredAt));
    const changes: Change[] = [
      { from: 'body_measurement', where: { id: removed.map(({ id }) => id) } },
    ];
    const profile = await getProfile(store, ownerId);
    if (profile?.weightMeasuredAt && isOfDay(profile.weightMeasuredAt)) {
      const remaining = rows.filter((row) => !removed.includes(row));
      const last = buildWeightTimeline(remaining, ownerId, null, timeZone).at(-1);
      const weight = { weightKg: last?.valueKg ?? null, weightMeasuredAt: last?.date ?? null };
      changes.push(profileWeightChange(profile, weight));
    }
    await store.change(changes);
  });
}
