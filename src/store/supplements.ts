import { newId } from './new-id';
import { withWorkoutOwnerLock } from './owner-lock';
import type { SupplementRow } from './tables/supplements';
import type { Change, LockedStore, Store } from './types';

const MAX_NAME_LENGTH = 80;
const MAX_INSTRUCTION_LENGTH = 160;

const tidiedName = (name: string) => name.trim().replace(/\s+/g, ' ');

function tidied(name: string, instruction?: string | null) {
  const tidy = {
    name: tidiedName(name),
    instruction: instruction?.trim() || null,
  };
  const fits =
    tidy.name.length > 0 &&
    tidy.name.length <= MAX_NAME_LENGTH &&
    (tidy.instruction?.length ?? 0) <= MAX_INSTRUCTION_LENGTH;
  if (!fits) throw new Error('Invalid supplement');
  return tidy;
}

const nameKey = (name: string) => tidiedName(name).toLowerCase();

/** Whether two names, as somebody typed them, are one supplement. */
export const isSameName = (a: string, b: string) => nameKey(a) === nameKey(b);

/** What belongs to a supplement: it is written together with it, or nothing is. */
type Companion = (store: LockedStore, supplementId: string) => Promise<Change>;

async function write(store: LockedStore, supplement: SupplementRow, companion?: Companion) {
  const others = companion ? [await companion(store, supplement.id)] : [];
  await store.change([{ into: 'supplement', rows: [supplement] }, ...others]);
  return supplement;
}

const inOrderOfAdding = { orderBy: { column: 'createdAt' } } as const;

export function getSupplements(store: Store, ownerId: string): Promise<SupplementRow[]> {
  return store.all('supplement', { where: { ownerId, active: 1 }, ...inOrderOfAdding });
}

/** Also those that were taken off the list: earlier days may have known them. */
export function getEverySupplement(store: Store, ownerId: string): Promise<SupplementRow[]> {
  return store.all('supplement', { where: { ownerId }, ...inOrderOfAdding });
}

/** A name that was taken off the list comes back with its log of doses. */
export async function addSupplement(
  store: Store,
  ownerId: string,
  name: string,
  timingKey: string,
  instruction?: string | null,
  companion?: Companion,
): Promise<SupplementRow> {
  const tidy = tidied(name, instruction);
  // A second tap must find what the first one added.
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const known = await store.all('supplement', { where: { ownerId } });
    const matches = known.filter((supplement) => isSameName(supplement.name, tidy.name));
    // One on the list may have taken the name of one that was taken off it.
    const listed = matches.find(({ active }) => active === 1);
    if (listed) return listed;
    const supplement: SupplementRow = matches[0]
      ? { ...matches[0], active: 1, timingKey, instruction: tidy.instruction }
      : {
          id: newId('supp'),
          ownerId,
          ...tidy,
          timingKey,
          reminderTime: null,
          active: 1,
          createdAt: new Date().toISOString(),
        };
    return write(store, supplement, companion);
  });
}

export function updateSupplement(
  store: Store,
  ownerId: string,
  supplementId: string,
  input: { name: string; instruction?: string | null; timingKey: string },
  companion?: Companion,
): Promise<SupplementRow> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const active = await getSupplements(store, ownerId);
    const stored = active.find(({ id }) => id === supplementId);
    if (!stored) throw new Error('Supplement not found');
    const tidy = tidied(input.name, input.instruction);
    if (active.some((other) => other !== stored && isSameName(other.name, tidy.name))) {
      throw new Error('Duplicate supplement');
    }
    return write(store, { ...stored, ...tidy, timingKey: input.timingKey }, companion);
  });
}

export function deactivateSupplement(
  store: Store,
  ownerId: string,
  supplementId: string,
  companion?: Companion,
): Promise<void> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const stored = await store.get('supplement', supplementId);
    if (stored?.ownerId === ownerId) await write(store, { ...stored, active: 0 }, companion);
  });
}
