import type { DateKey } from './days';
import { newId } from './new-id';
import { withWorkoutOwnerLock } from './owner-lock';
import type { SupplementLogRow } from './tables/supplements';
import type { Store } from './types';

/** The day's doses. Filters by supplement as well, so that the query can use the index. */
export async function getSupplementLogs(
  store: Store,
  ownerId: string,
  date: DateKey,
): Promise<SupplementLogRow[]> {
  const supplements = await store.all('supplement', { where: { ownerId } });
  const supplementId = supplements.map(({ id }) => id);
  return store.all('supplement_log', { where: { ownerId, supplementId, date } });
}

/** Logs a dose, or changes its status. There is one row per supplement, day and slot. */
export function logSupplement(
  store: Store,
  dose: Pick<SupplementLogRow, 'ownerId' | 'supplementId' | 'date' | 'slot' | 'status'>,
): Promise<void> {
  const { ownerId, supplementId, date, slot, status } = dose;
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const [stored] = await store.all('supplement_log', {
      where: { ownerId, supplementId, date, slot },
    });
    // The phone may deliver a press twice.
    if (stored?.status === status) return;
    await store.upsert('supplement_log', {
      id: stored?.id ?? newId('slog'),
      ownerId,
      supplementId,
      date,
      slot,
      status,
      at: new Date().toISOString(),
      revision: (stored?.revision ?? 0) + 1,
    });
  });
}
