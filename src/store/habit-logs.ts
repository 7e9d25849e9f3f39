import type { DateKey } from './days';
import { newId } from './new-id';
import { withWorkoutOwnerLock } from './owner-lock';
import type { Store } from './types';

type HabitKey = { ownerId: string; date: DateKey; habitId: string };

/** Marks a habit as done. Unmarking removes the log, so that today's score is pending again. */
export function markHabit(store: Store, habit: HabitKey, isDone: boolean): Promise<void> {
  return withWorkoutOwnerLock(store, habit.ownerId, async (store) => {
    const [stored] = await store.all('habit_log', { where: habit });
    if (!isDone) {
      await store.removeWhere('habit_log', habit);
    } else if (!stored?.done) {
      await store.upsert('habit_log', {
        ...habit,
        id: stored?.id ?? newId('habit'),
        done: true,
        at: new Date().toISOString(),
        revision: (stored?.revision ?? 0) + 1,
      });
    }
  });
}
