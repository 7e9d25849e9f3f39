import { type BeverageEntry, getBeverages } from '@/store/beverages';
import type { DateKey } from '@/store/days';
import { getActiveGoals, ownGoal } from '@/store/goals';
import { type HydrationSummary, hydrationOfDay } from '@/store/hydration';
import { getMeals, type MealWithItems } from '@/store/meals';
import type { Store } from '@/store/types';

/** The meals and drinks of one day, with the owner's goals. */
export type JournalDay = {
  date: DateKey;
  meals: MealWithItems[];
  beverages: BeverageEntry[];
  hydration: HydrationSummary;
  /** The goals that the owner has set; null for the others. */
  goals: { kcal: number | null; proteinG: number | null; waterMl: number | null };
};

async function readGoals(store: Store, ownerId: string): Promise<JournalDay['goals']> {
  const goals = await getActiveGoals(store, ownerId);
  return {
    kcal: ownGoal(goals, 'energy'),
    proteinG: ownGoal(goals, 'protein'),
    waterMl: ownGoal(goals, 'water'),
  };
}

export async function readJournal(
  store: Store,
  ownerId: string,
  date: DateKey,
): Promise<JournalDay> {
  const [meals, beverages, goals] = await Promise.all([
    getMeals(store, ownerId, date),
    getBeverages(store, ownerId, date),
    readGoals(store, ownerId),
  ]);
  return {
    date,
    meals,
    beverages: beverages.filter(({ deletedAt }) => !deletedAt),
    hydration: hydrationOfDay(beverages, meals),
    goals,
  };
}
