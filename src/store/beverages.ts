import type { DateKey } from './days';
import { newId } from './new-id';
import { queueing } from './operations';
import { inOwnersTurn } from './owners-turn';
import type { BeverageType } from './row-words';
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

/** The day's drinks in their order, also those that were removed. */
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

export function createQuickAdd(input: {
  idFactory: () => string;
  ownerId: string;
  at: Date;
  container: BeverageContainer;
  beverageType?: BeverageType;
}): BeverageEntry {
  const { idFactory, ownerId, at, container, beverageType = 'water' } = input;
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

type NewDrink = {
  ownerId: string;
  date: DateKey;
  container: BeverageContainer;
  volumeMl?: number;
  beverageType?: BeverageType;
  at?: Date;
  timezone: string;
};

/** A drink for whoever writes it together with something else. */
export async function addingBeverage(
  store: LockedStore,
  input: NewDrink,
): Promise<{ entry: BeverageEntry; changes: Change[] }> {
  const { ownerId, date, container, beverageType, at = new Date(), timezone } = input;
  const idFactory = () => newId('bev');
  const quickAdd = createQuickAdd({ idFactory, ownerId, at, container, beverageType });
  const entry = { ...quickAdd, volumeMl: input.volumeMl ?? container.volumeMl };
  const row: BeverageEntryRow = {
    ...entry,
    date,
    containerKind: container.kind,
    containerLabelKey: container.labelKey,
    containerVolumeMl: container.volumeMl,
  };
  const { id, volumeMl, at: drunkAt, beverageType: type } = entry;
  const operation = await queueing(store, {
    id: `op_${id}`,
    ownerId,
    kind: 'beverage.create',
    payload: { id, volumeMl, at: drunkAt, type },
    timezone,
  });
  return { entry, changes: [{ into: 'beverage_entry', rows: [row] }, operation] };
}

export function addBeverage(store: Store, drink: NewDrink): Promise<BeverageEntry> {
  // The moment of the press, however long the writing has to wait.
  const { at = new Date() } = drink;
  return inOwnersTurn(store, drink.ownerId, async (store) => {
    const { entry, changes } = await addingBeverage(store, { ...drink, at });
    await store.change(changes);
    return entry;
  });
}

export function removeBeverage(
  store: Store,
  ownerId: string,
  entityId: string,
  timezone: string,
): Promise<void> {
  return inOwnersTurn(store, ownerId, async (store) => {
    const drink = await store.get('beverage_entry', entityId);
    if (drink?.ownerId !== ownerId) return;
    const deletedAt = new Date().toISOString();
    const removed = softDelete(drink, deletedAt);
    const tombstone: TombstoneRow = {
      id: newId('tomb'),
      entityId,
      entityType: 'beverage_entry',
      ownerId,
      deletedAt,
      revision: removed.revision,
    };
    await store.change([
      { into: 'beverage_entry', rows: [removed] },
      { into: 'tombstone', rows: [tombstone] },
      await queueing(store, {
        id: `op_del_${entityId}`,
        ownerId,
        kind: 'beverage.delete',
        payload: { id: entityId },
        timezone,
      }),
    ]);
  });
}
