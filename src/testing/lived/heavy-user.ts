import { addDays, type DateKey, rangeDays } from '@/store/days';
import { sampleNights, storeNights } from '@/testing/sample-nights';
import { importSamples } from '@/testing/samples';
import type { TestStore } from '@/testing/stores';
import { activityOf, bloodTestOf, stepSamples, weighingOf, workoutOf } from './body';
import { type LivedOwner, livedDay } from './days';
import { mealsOf, ownFoods } from './food';
import { cigarettesOf, dosesOf, drinksOf, medicineCabinet, plannedOf } from './habits';

export const HEAVY_USER: LivedOwner = { ownerId: 'heavy-user', timeZone: 'Asia/Jerusalem' };

/** Nights with data for every minute. */
export const MEASURED_NIGHTS = 61;

/**
 * Fills a store with so many days of data, up to today. A year has 4,000 step samples, 1,500 meals
 * of three items, 2,400 drinks, 4,000 cigarettes, 2,200 doses of medicine, 365 nights, 365
 * weighings, 260 workouts and two blood tests.
 */
export async function liveThrough(
  store: TestStore,
  owner: LivedOwner,
  length: number,
  today: DateKey,
) {
  const { timeZone } = owner;
  const days = rangeDays(addDays(today, 1 - length), today).map((date, index) =>
    livedDay(date, length - 1 - index, timeZone),
  );
  for (let start = 0; start < days.length; start += 365) {
    const year = days.slice(start, start + 365);
    await importSamples(
      store,
      year.flatMap((day) => stepSamples(day, owner)),
      timeZone,
    );
  }
  const eaten = days.map((day) => mealsOf(day, owner));
  const planned = days.map((day) => plannedOf(day, owner));
  await store.change([
    { into: 'meal', rows: eaten.flatMap(({ meals }) => meals) },
    { into: 'meal_item', rows: eaten.flatMap(({ items }) => items) },
    ...ownFoods(days, owner),
    { into: 'beverage_entry', rows: days.flatMap((day) => drinksOf(day, owner)) },
    ...medicineCabinet(owner, days[0]?.at(8) ?? ''),
    { into: 'supplement_log', rows: days.flatMap((day) => dosesOf(day, owner)) },
    { into: 'cigarette_entry', rows: days.flatMap((day) => cigarettesOf(day, owner)) },
    { into: 'day_plan', rows: planned.map(({ plan }) => plan) },
    { into: 'habit_log', rows: planned.flatMap(({ ticks }) => ticks) },
    { into: 'workout_session', rows: days.flatMap((day) => workoutOf(day, owner)) },
    { into: 'manual_activity', rows: days.flatMap((day) => activityOf(day, owner)) },
    { into: 'body_measurement', rows: days.map((day) => weighingOf(day, owner)) },
    { into: 'lab_result', rows: days.flatMap((day) => bloodTestOf(day, owner)) },
  ]);
  // Older nights are never read together, and take long to generate.
  const measured = Math.min(days.length, MEASURED_NIGHTS);
  await storeNights(store, sampleNights({ ...owner, today }, measured));
}
