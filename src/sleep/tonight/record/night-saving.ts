import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { Store } from '@/store/types';

type Saving = {
  /** Number of suspensions that were not released yet. */
  suspensions: number;
  /** Aborts work that began before the latest suspension. */
  controller: AbortController;
};

const savings = new Map<string, Saving>();

function savingOf(ownerId: string): Saving {
  const known = savings.get(ownerId) ?? { suspensions: 0, controller: new AbortController() };
  savings.set(ownerId, known);
  return known;
}

/** Aborts when the saving of nights is suspended. To be read when work starts. */
export const nightSavingSignal = (ownerId: string): AbortSignal =>
  savingOf(ownerId).controller.signal;

/** To be called after every `await`, and before anything is written. */
export function assertCurrent(isCurrent: () => boolean) {
  if (!isCurrent()) throw new Error('Night finalization context changed');
}

/**
 * Keeps nights from being stored while their owner's data is deleted. Resolves after pending writes,
 * to a function that ends the suspension.
 */
export async function suspendNightFinalization(store: Store, ownerId: string): Promise<() => void> {
  const saving = savingOf(ownerId);
  saving.suspensions += 1;
  saving.controller.abort();
  await withWorkoutOwnerLock(store, ownerId, async () => undefined).catch(() => undefined);
  let isReleased = false;
  return () => {
    if (isReleased) return;
    isReleased = true;
    saving.suspensions -= 1;
    if (saving.suspensions === 0) saving.controller = new AbortController();
  };
}
