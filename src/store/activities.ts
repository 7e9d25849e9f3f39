import { type DateKey, dateKeyOf, endOfZonedDay, startOfZonedDay } from './days';
import { newId } from './new-id';
import { enqueueOperation } from './operations';
import { withWorkoutOwnerLock } from './owner-lock';
import type { ManualActivityRow } from './tables/workouts';
import type { Store } from './types';

type ManualActivity = Omit<ManualActivityRow, 'createdAt' | 'revision'>;

export function addManualActivity(
  store: Store,
  {
    timezone,
    ...activity
  }: {
    ownerId: string;
    type: string;
    startAt: string;
    durationMinutes: number;
    distanceMeters?: number | null;
    note?: string | null;
    timezone: string;
  },
): Promise<void> {
  const { ownerId, type, startAt, durationMinutes } = activity;
  const row = { ...activity, id: newId('act'), createdAt: new Date().toISOString(), revision: 1 };
  return withWorkoutOwnerLock(store, ownerId, async (store) =>
    store.change([
      { into: 'manual_activity', rows: [row] },
      await enqueueOperation(store, {
        id: `op_${row.id}`,
        ownerId,
        kind: 'activity.create',
        payload: { type, startAt, durationMinutes },
        timezone,
      }),
    ]),
  );
}

export async function getManualActivities(
  store: Store,
  ownerId: string,
  date: DateKey,
  timeZone: string,
): Promise<ManualActivity[]> {
  const rows = await store.all('manual_activity', {
    where: { ownerId },
    between: {
      column: 'startAt',
      from: startOfZonedDay(date, timeZone).toISOString(),
      to: endOfZonedDay(date, timeZone).toISOString(),
    },
  });
  return rows
    .filter(({ startAt }) => dateKeyOf(new Date(startAt), timeZone) === date)
    .map(({ createdAt, revision, ...activity }) => activity);
}
