import { inOwnersTurn } from '@/store/owners-turn';
import type { Store } from '@/store/types';

/** How often an owner's data was about to be deleted, and how many such deletions go on. */
const suspensions = new Map<string, { begun: number; open: number }>();

function suspensionsOf(ownerId: string) {
  const known = suspensions.get(ownerId) ?? { begun: 0, open: 0 };
  suspensions.set(ownerId, known);
  return known;
}

/** For work that begins now: whether it may go on. Work that began before a deletion never may. */
export function finalizationPermit(ownerId: string): () => boolean {
  const known = suspensionsOf(ownerId);
  const { begun, open } = known;
  return () => open === 0 && known.begun === begun;
}

/** After every wait, and before anything is written. */
export function assertCurrent(isCurrent: () => boolean) {
  if (!isCurrent()) throw new Error('Night finalization context changed');
}

/**
 * For deleting an owner's data: from now on no night of theirs is stored. Resolves, once nothing is
 * being written, to what ends this.
 */
export async function suspendNightFinalization(store: Store, ownerId: string): Promise<() => void> {
  const known = suspensionsOf(ownerId);
  known.begun += 1;
  known.open += 1;
  await inOwnersTurn(store, ownerId, async () => undefined).catch(() => undefined);
  let isOver = false;
  return () => {
    if (!isOver) known.open -= 1;
    isOver = true;
  };
}
