import { type BeverageEntry, getBeverages } from '@/store/beverages';
import type { DateKey } from '@/store/days';
import { getActiveGoals, ownGoal } from '@/store/goals';
import { type HydrationSummary, hydrationOfDay } from '@/store/hydration';
import { getMeals, type MealWithItems } from '@/store/meals';
import { getSupplementLogs } from '@/store/supplement-logs';
import { getEverySupplement } from '@/store/supplements';
import type { Store } from '@/store/types';
import { dosesForDate, type SupplementDose } from '@/supplements/doses';
import { getSupplementReminders } from '@/supplements/supplement-reminders';

/** What somebody ate, drank and took on one day. */
export type JournalDay = {
  date: DateKey;
  meals: MealWithItems[];
  beverages: BeverageEntry[];
  hydration: HydrationSummary;
  /** What the person aims at themselves; null where they chose nothing. */
  goals: { kcal: number | null; proteinG: number | null; waterMl: number | null };
  doses: SupplementDose[];
};

async function readGoals(store: Store, ownerId: string): Promise<JournalDay['goals']> {
  const goals = await getActiveGoals(store, ownerId);
  return {
    kcal: ownGoal(goals, 'energy'),
    proteinG: ownGoal(goals, 'protein'),
    waterMl: ownGoal(goals, 'water'),
  };
}

async function readDoses(store: Store, ownerId: string, date: DateKey, timeZone: string) {
  const [items, reminders, logs] = await Promise.all([
    getEverySupplement(store, ownerId),
    getSupplementReminders(store, ownerId),
    getSupplementLogs(store, ownerId, date),
  ]);
  return dosesForDate(items, reminders, logs, date, timeZone);
}

/** A meal that was opened and left empty is not shown. */
const isNotEmpty = ({ meal, items }: MealWithItems) =>
  items.length > 0 || Boolean(meal.title || meal.photoUri);

export async function readJournal(
  store: Store,
  ownerId: string,
  date: DateKey,
  timeZone: string,
): Promise<JournalDay> {
  const [meals, beverages, goals, doses] = await Promise.all([
    getMeals(store, ownerId, date),
    getBeverages(store, ownerId, date),
    readGoals(store, ownerId),
    readDoses(store, ownerId, date, timeZone),
  ]);
  return {
    date,
    meals: meals.filter(isNotEmpty),
    beverages: beverages.filter(({ deletedAt }) => !deletedAt),
    hydration: hydrationOfDay(beverages, meals),
    goals,
    doses,
  };
}
