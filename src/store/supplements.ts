import { newId } from './new-id';
import { withWorkoutOwnerLock } from './owner-lock';
import type { SupplementRow } from './tables/supplements';
import type { Change, LockedStore, Store } from './types';

const MAX_NAME_LENGTH = 80;
const MAX_INSTRUCTION_LENGTH = 160;

const normalizeName = (name: string) => name.trim().replace(/\s+/g, ' ');

function validTexts(name: string, instruction?: string | null) {
  const texts = {
    name: normalizeName(name),
    instruction: instruction?.trim() || null,
  };
  const isValid =
    texts.name.length > 0 &&
    texts.name.length <= MAX_NAME_LENGTH &&
    (texts.instruction?.length ?? 0) <= MAX_INSTRUCTION_LENGTH;
  if (!isValid) throw new Error('Invalid supplement');
  return texts;
}

const nameKey = (name: string) => normalizeName(name).toLowerCase();

/** Compares names regardless of case and spacing. */
export const isSameName = (a: string, b: string) => nameKey(a) === nameKey(b);

/** A change, such as that of its reminders, to write in one transaction with the supplement. */
type RelatedChange = (store: LockedStore, supplementId: string) => Promise<Change>;

async function write(store: LockedStore, supplement: SupplementRow, related?: RelatedChange) {
  const others = related ? [await related(store, supplement.id)] : [];
  await store.change([{ into: 'supplement', rows: [supplement] }, ...others]);
  return supplement;
}

const inOrderOfAdding = { orderBy: { column: 'createdAt' } } as const;

export function getSupplements(store: Store, ownerId: string): Promise<SupplementRow[]> {
  return store.all('supplement', { where: { ownerId, active: 1 }, ...inOrderOfAdding });
}

/** Includes inactive ones, which earlier days may refer to. */
export function getEverySupplement(store: Store, ownerId: string): Promise<SupplementRow[]> {
  return store.all('supplement', { where: { ownerId }, ...inOrderOfAdding });
}

/** Reactivates an inactive supplement of the same name, with its log of doses. */
export async function addSupplement(
  store: Store,
  ownerId: string,
  name: string,
  timingKey: string,
  instruction?: string | null,
  related?: RelatedChange,
): Promise<SupplementRow> {
  const texts = validTexts(name, instruction);
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const known = await store.all('supplement', { where: { ownerId } });
    const matches = known.filter((supplement) => isSameName(supplement.name, texts.name));
    // An active supplement can have the same name as an inactive one.
    const listed = matches.find(({ active }) => active === 1);
    if (listed) return listed;
    const supplement: SupplementRow = matches[0]
      ? { ...matches[0], active: 1, timingKey, instruction: texts.instruction }
      : {
          id: newId('supp'),
          ownerId,
          ...texts,
          timingKey,
          reminderTime: null,
          active: 1,
          createdAt: new Date().toISOString(),
        };
    return write(store, supplement, related);
  });
}

export function updateSupplement(
  store: Store,
  ownerId: string,
  supplementId: string,
  input: { name: string; instruction?: string | null; timingKey: string },
  related?: RelatedChange,
): Promise<SupplementRow> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const active = await getSupplements(store, ownerId);
    const stored = active.find(({ id }) => id === supplementId);
    if (!stored) throw new Error('Supplement not found');
    const texts = validTexts(input.name, input.instruction);
    if (active.some((other) => other !== stored && isSameName(other.name, texts.name))) {
      throw new Error('Duplicate supplement');
    }
    return write(store, { ...stored, ...texts, timingKey: input.timingKey }, related);
  });
}

export function deactivateSupplement(
  store: Store,
  ownerId: string,
  supplementId: string,
  related?: RelatedChange,
): Promise<void> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const stored = await store.get('supplement', supplementId);
    if (stored?.ownerId === ownerId) await write(store, { ...stored, active: 0 }, related);
  });
}
