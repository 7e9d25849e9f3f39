import type { DateKey } from './days';
import { newId } from './new-id';
import { withWorkoutOwnerLock } from './owner-lock';
import type { Store } from './types';

type PlannedDeed = { ownerId: string; date: DateKey; habitId: string };

/** Ticks off a habit of the day's plan. Without the tick the day is as open as it was before. */
export function markHabit(store: Store, deed: PlannedDeed, isDone: boolean): Promise<void> {
  return withWorkoutOwnerLock(store, deed.ownerId, async (store) => {
    const [stored] = await store.all('habit_log', { where: deed });
    if (!isDone) {
      await store.removeWhere('habit_log', deed);
    } else if (!stored?.done) {
      await store.upsert('habit_log', {
        ...deed,
        id: stored?.id ?? newId('habit'),
        done: true,
        at: new Date().toISOString(),
        revision: (stored?.revision ?? 0) + 1,
      });
    }
  });
}
