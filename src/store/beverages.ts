import type { DateKey } from './days';
import type { BeverageType } from './enums';
import { newId } from './new-id';
import { inOwnersTurn } from './owners-turn';
import type { BeverageContainer } from './settings';
import { softDelete } from './soft-delete';
import type { BeverageEntryRow } from './tables/drinks';
import type { Change, Store } from './types';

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
  | 'timezone'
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

type NewDrink = {
  ownerId: string;
  date: DateKey;
  container: BeverageContainer;
  volumeMl?: number;
  beverageType?: BeverageType;
  at?: Date;
  timezone?: string;
};

/** A drink for whoever writes it together with something else. */
export function addingBeverage(drink: NewDrink): { entry: BeverageEntry; changes: Change[] } {
  const { ownerId, date, container, volumeMl = container.volumeMl, at = new Date() } = drink;
  const entry: BeverageEntry = {
    id: newId('bev'),
    ownerId,
    at: at.toISOString(),
    volumeMl,
    beverageType: drink.beverageType ?? 'water',
    container: { ...container },
    source: 'manual',
    linkedMealItemId: null,
    deletedAt: null,
    revision: 1,
    timezone: drink.timezone ?? null,
  };
  const row: BeverageEntryRow = {
    ...entry,
    date,
    containerKind: container.kind,
    containerLabelKey: container.labelKey,
    containerVolumeMl: container.volumeMl,
  };
  return { entry, changes: [{ into: 'beverage_entry', rows: [row] }] };
}

export function addBeverage(store: Store, drink: NewDrink): Promise<BeverageEntry> {
  // The moment of the press, however long the writing has to wait.
  const { at = new Date() } = drink;
  return inOwnersTurn(store, drink.ownerId, async (store) => {
    const { entry, changes } = addingBeverage({ ...drink, at });
    await store.change(changes);
    return entry;
  });
}

/** The answer brings it back. */
export async function removeBeverage(
  store: Store,
  ownerId: string,
  drinkId: string,
): Promise<() => Promise<void>> {
  const removed = await inOwnersTurn(store, ownerId, async (store) => {
    const drink = await store.get('beverage_entry', drinkId);
    if (drink?.ownerId !== ownerId) return null;
    const row = softDelete(drink, new Date().toISOString());
    await store.upsert('beverage_entry', row);
    return row;
  });
  return async () => {
    if (!removed) return;
    const row = { ...removed, deletedAt: null, revision: removed.revision + 1 };
    await inOwnersTurn(store, ownerId, (store) => store.upsert('beverage_entry', row));
  };
}
