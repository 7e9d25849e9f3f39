/*
 * Deletes the weights measured on one calendar day and, if the profile's weight is from that day,
 * replaces it with the last one left. Both happen in one `change` under the owner's lock. The
 * returned function takes the lock again and restores the rows and the profile's former weight.
 */
import type { DateKey } from '@/store/days';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { getProfile } from '@/store/profile';
import type { Change, Store } from '@/store/types';
import { profileWeightChange } from '@/store/weight';
import { buildWeightTimeline, weightDateKey } from './weight-timeline';

/**
 * Takes a day's weight out of the record; the profile goes on with the last one that is left. The
 * answer brings it back.
 */
export async function removeWeighing(
  store: Store,
  ownerId: string,
  date: DateKey,
  timeZone: string,
): Promise<() => Promise<void>> {
  const { wrong, known } = await withWorkoutOwnerLock(store, ownerId, async (store) => {
    // The time zone decides which day a measurement near midnight belongs to.
    const isOfDay = (at: string) => weightDateKey(at, timeZone) === date;
    const rows = await store.all('body_measurement', { where: { ownerId, kind: 'weight' } });
    const wrong = rows.filter(({ measuredAt }) => isOfDay(measuredAt));
    const changes: Change[] = [
      { from: 'body_measurement', where: { id: wrong.map(({ id }) => id) } },
    ];
    const profile = await getProfile(store, ownerId);
    // Null if the profile's weight is from another day; then neither the removal nor the undo
    // touches the profile.
    const known = profile?.weightMeasuredAt && isOfDay(profile.weightMeasuredAt) ? profile : null;
    if (known) {
      const left = rows.filter((row) => !wrong.includes(row));
      const last = buildWeightTimeline(left, ownerId, null, timeZone).at(-1);
      // Both become null if no weight is left.
      const weight = { weightKg: last?.valueKg ?? null, weightMeasuredAt: last?.date ?? null };
      changes.push(profileWeightChange(known, weight));
    }
    await store.change(changes);
    return { wrong, known };
  });
  return () =>
    withWorkoutOwnerLock(store, ownerId, async (store) => {
      // Read again, since the profile may have changed in the meantime; only the weight and its
      // date come from the old copy.
      const profile = known && (await getProfile(store, ownerId));
      const { weightKg = null, weightMeasuredAt = null } = known ?? {};
      await store.change([
        { into: 'body_measurement', rows: wrong },
        ...(profile ? [profileWeightChange(profile, { weightKg, weightMeasuredAt })] : []),
      ]);
    });
}
