import { type DateKey, dateKeyOf, endOfZonedDay, startOfZonedDay } from './days';
import { newId } from './new-id';
import { queueing } from './operations';
import { inOwnersTurn } from './owners-turn';
import type { ManualActivityRow } from './tables/workouts';
import type { Store } from './types';

export type ManualActivity = Omit<ManualActivityRow, 'createdAt' | 'revision'>;

export function addManualActivity(
  store: Store,
  input: {
    ownerId: string;
    type: string;
    startAt: string;
    durationMinutes: number;
    distanceMeters?: number | null;
    note?: string | null;
    timezone: string;
  },
): Promise<void> {
  const { timezone, ...activity } = input;
  const { ownerId, type, startAt, durationMinutes } = activity;
  const id = newId('act');
  const row = { ...activity, id, createdAt: new Date().toISOString(), revision: 1 };
  return inOwnersTurn(store, ownerId, async (store) =>
    store.change([
      { into: 'manual_activity', rows: [row] },
      await queueing(store, {
        id: `op_${id}`,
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
