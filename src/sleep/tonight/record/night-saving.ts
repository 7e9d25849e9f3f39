import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { Store } from '@/store/types';

type Saving = {
  /** How many deletions of the owner's data go on. */
  deletions: number;
  /** Aborted as soon as one begins. */
  control: AbortController;
};

const savings = new Map<string, Saving>();

function savingOf(ownerId: string): Saving {
  const known = savings.get(ownerId) ?? { deletions: 0, control: new AbortController() };
  savings.set(ownerId, known);
  return known;
}

/** For work that begins now: how long its result may be stored for the owner. */
export const nightSavingSignal = (ownerId: string): AbortSignal => savingOf(ownerId).control.signal;

/** After every wait, and before anything is written. */
export function assertCurrent(isCurrent: () => boolean) {
  if (!isCurrent()) throw new Error('Night finalization context changed');
}

/**
 * For deleting an owner's data: from now on no night of theirs is stored. Resolves, once nothing is
 * being written, to what ends this.
 */
export async function suspendNightFinalization(store: Store, ownerId: string): Promise<() => void> {
  const saving = savingOf(ownerId);
  saving.deletions += 1;
  saving.control.abort();
  await withWorkoutOwnerLock(store, ownerId, async () => undefined).catch(() => undefined);
  let isOver = false;
  return () => {
    if (isOver) return;
    isOver = true;
    saving.deletions -= 1;
    if (saving.deletions === 0) saving.control = new AbortController();
  };
}
