import type { Store } from '@/store/types';
import { withWorkoutOwnerLock } from '@/store/write-chains';

/** How often an owner's data was about to be deleted, and how many such deletions go on. */
const suspensions = new Map<string, { begun: number; open: number }>();

function suspensionsOf(ownerId: string) {
  const known = suspensions.get(ownerId) ?? { begun: 0, open: 0 };
  suspensions.set(ownerId, known);
  return known;
}

export const isFinalizationSuspended = (ownerId: string) => suspensionsOf(ownerId).open > 0;

/**
 * For work on a night that begins now: to be called after every wait, and before anything is
 * written. It fails once nobody wants the work any more, or its owner's data goes.
 */
export function finalizationPermit(ownerId: string, isWanted: () => boolean): () => void {
  const known = suspensionsOf(ownerId);
  const { begun, open } = known;
  return () => {
    if (open > 0 || known.begun !== begun || !isWanted()) {
      throw new Error('Night finalization context changed');
    }
  };
}

/**
 * For deleting an owner's data: from now on no night of theirs is stored. Resolves, once nothing is
 * being written, to what ends this.
 */
export async function suspendNightFinalization(store: Store, ownerId: string): Promise<() => void> {
  const known = suspensionsOf(ownerId);
  known.begun += 1;
  known.open += 1;
  await withWorkoutOwnerLock(store, ownerId, async () => undefined).catch(() => undefined);
  let isOver = false;
  return () => {
    if (!isOver) known.open -= 1;
    isOver = true;
  };
}
