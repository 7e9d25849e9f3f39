import type { DateKey } from '@/store/days';
import type { BeverageEntryRow } from '@/store/tables/drinks';
import type { MealRow } from '@/store/tables/meals';
import type { CigaretteEntryRow, SmokeFreeDayRow } from '@/store/tables/smoking';
import type { Store } from '@/store/types';

export type HabitOverview = {
  mealCount: number;
  mealDays: number;
  drinkDays: number;
  recordedMl: number;
  /** Null without entries. A day has 0 only if it was marked as smoke-free. */
  smokingDays: { date: DateKey; value: number | null }[];
};

type HabitRecords = {
  meals: readonly Pick<MealRow, 'ownerId' | 'date' | 'status' | 'deletedAt'>[];
  drinks: readonly Pick<BeverageEntryRow, 'ownerId' | 'date' | 'volumeMl' | 'deletedAt'>[];
  cigarettes: readonly Pick<CigaretteEntryRow, 'ownerId' | 'date' | 'deletedAt'>[];
  smokeFree: readonly Pick<SmokeFreeDayRow, 'ownerId' | 'date'>[];
};

const NO_RECORDS: HabitRecords = { meals: [], drinks: [], cigarettes: [], smokeFree: [] };

const datesOf = (rows: readonly { date: DateKey }[]) => new Set(rows.map(({ date }) => date));

export function summarizeHabitRecords(
  ownerId: string,
  days: readonly DateKey[],
  records: HabitRecords,
): HabitOverview {
  const requested = new Set(days);
  const counts = (row: { ownerId: string; date: DateKey; deletedAt?: string | null }) =>
    row.ownerId === ownerId && requested.has(row.date) && !row.deletedAt;
  const meals = records.meals.filter((meal) => counts(meal) && meal.status === 'confirmed');
  const drinks = records.drinks.filter((drink) => counts(drink) && drink.volumeMl > 0);
  const cigarettes = records.cigarettes.filter(counts);
  const smokeFree = datesOf(records.smokeFree.filter(counts));
  return {
    mealCount: meals.length,
    mealDays: datesOf(meals).size,
    drinkDays: datesOf(drinks).size,
    recordedMl: drinks.reduce((sum, { volumeMl }) => sum + volumeMl, 0),
    smokingDays: days.map((date) => {
      const smoked = cigarettes.filter((cigarette) => cigarette.date === date).length;
      return { date, value: smoked || (smokeFree.has(date) ? 0 : null) };
    }),
  };
}

/** Summarizes meals, drinks and cigarettes. `days` have to be in order. */
export async function loadHabitOverview(
  store: Store,
  ownerId: string,
  days: readonly DateKey[],
): Promise<HabitOverview> {
  const [from, to] = [days[0], days.at(-1)];
  if (!from || !to) return summarizeHabitRecords(ownerId, [], NO_RECORDS);
  const ofDays = { where: { ownerId }, between: { column: 'date', from, to } } as const;
  const [meals, drinks, cigarettes, smokeFree] = await Promise.all([
    store.all('meal', { ...ofDays, columns: ['ownerId', 'date', 'status', 'deletedAt'] }),
    store.all('beverage_entry', {
      ...ofDays,
      columns: ['ownerId', 'date', 'volumeMl', 'deletedAt'],
    }),
    store.all('cigarette_entry', { ...ofDays, columns: ['ownerId', 'date', 'deletedAt'] }),
    store.all('smoke_free_day', { ...ofDays, columns: ['ownerId', 'date'] }),
  ]);
  return summarizeHabitRecords(ownerId, days, { meals, drinks, cigarettes, smokeFree });
}
