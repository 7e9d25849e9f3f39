import type { DateKey } from './days';
import type { BeverageType } from './enums';
import { newId } from './new-id';
import { enqueueOperation } from './operations';
import { withWorkoutOwnerLock } from './owner-lock';
import type { BeverageContainer } from './settings';
import { softDelete } from './soft-delete';
import type { TombstoneRow } from './tables/application';
import type { BeverageEntryRow } from './tables/drinks';
import type { Change, LockedStore, Store } from './types';

export type BeverageEntry = Pick<
  BeverageEntryRow,
  | 'id'
  | 'ownerId'
  | 'at'
  | 'volumeMl'
  | 'beverageType'
  | 'source'
  | 'linkedMealItemId'
  | 'deletedAt'
  | 'revision'
> & { container: BeverageContainer | null };

function toEntry(row: BeverageEntryRow): BeverageEntry {
  const { date, containerKind, containerLabelKey, containerVolumeMl, ...drink } = row;
  const container = {
    kind: containerKind,
    labelKey: containerLabelKey,
    volumeMl: containerVolumeMl,
  };
  return { ...drink, container: containerVolumeMl ? container : null };
}

/** The day's drinks by time, including removed ones (`deletedAt`). */
export async function getBeverages(
  store: Store,
  ownerId: string,
  date: DateKey,
): Promise<BeverageEntry[]> {
  const rows = await store.all('beverage_entry', {
    where: { ownerId, date },
    orderBy: { column: 'at' },
  });
  return rows.map(toEntry);
}

type NewDrink = {
  ownerId: string;
  date: DateKey;
  container: BeverageContainer;
  volumeMl?: number;
  beverageType?: BeverageType;
  at?: Date;
  timezone: string;
};

export function createQuickAdd({
  idFactory,
  ownerId,
  at,
  container,
  beverageType = 'water',
}: Pick<NewDrink, 'ownerId' | 'container' | 'beverageType'> & {
  idFactory: () => string;
  at: Date;
}): BeverageEntry {
  return {
    id: idFactory(),
    ownerId,
    at: at.toISOString(),
    volumeMl: container.volumeMl,
    beverageType,
    container: { ...container },
    source: 'manual',
    linkedMealItemId: null,
    deletedAt: null,
    revision: 1,
  };
}

/** Not used by a screen yet. */
export function correctVolume(entry: BeverageEntry, volumeMl: number): BeverageEntry {
  if (!(volumeMl > 0)) throw new RangeError('נפח חייב להיות גדול מאפס');
  return { ...entry, volumeMl: Math.round(volumeMl), revision: entry.revision + 1 };
}

/** The changes that add a drink, for callers that write them together with others. */
export async function prepareBeverage(
  store: LockedStore,
  { date, volumeMl, timezone, at = new Date(), ...drink }: NewDrink,
): Promise<{ entry: BeverageEntry; changes: Change[] }> {
  const quickAdd = createQuickAdd({ ...drink, at, idFactory: () => newId('bev') });
  const entry = { ...quickAdd, volumeMl: volumeMl ?? quickAdd.volumeMl };
  const { kind, labelKey, volumeMl: containerVolumeMl } = drink.container;
  const row: BeverageEntryRow = {
    ...entry,
    date,
    containerKind: kind,
    containerLabelKey: labelKey,
    containerVolumeMl,
  };
  const operation = await enqueueOperation(store, {
    id: `op_${entry.id}`,
    ownerId: entry.ownerId,
    kind: 'beverage.create',
    payload: { id: entry.id, volumeMl: entry.volumeMl, at: entry.at, type: entry.beverageType },
    timezone,
  });
  return { entry, changes: [{ into: 'beverage_entry', rows: [row] }, operation] };
}

export function addBeverage(store: Store, drink: NewDrink): Promise<BeverageEntry> {
  // Taken before waiting for the lock, so that the entry has the time of the press.
  const { at = new Date() } = drink;
  return withWorkoutOwnerLock(store, drink.ownerId, async (store) => {
    const { entry, changes } = await prepareBeverage(store, { ...drink, at });
    await store.change(changes);
    return entry;
  });
}

export function removeBeverage(
  store: Store,
  ownerId: string,
  drinkId: string,
  timezone: string,
): Promise<void> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const drink = await store.get('beverage_entry', drinkId);
    if (drink?.ownerId !== ownerId) return;
    const deletedAt = new Date().toISOString();
    const row = softDelete(drink, deletedAt);
    const tombstone: TombstoneRow = {
      id: newId('tomb'),
      entityId: drinkId,
      entityType: 'beverage_entry',
      ownerId,
      deletedAt,
      revision: row.revision,
    };
    await store.change([
      { into: 'beverage_entry', rows: [row] },
      { into: 'tombstone', rows: [tombstone] },
      await enqueueOperation(store, {
        id: `op_del_${drinkId}`,
        ownerId,
        kind: 'beverage.delete',
        payload: { id: drinkId },
        timezone,
      }),
    ]);
  });
}
