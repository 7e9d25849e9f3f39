import { foods } from '@server/fixtures/foods';
import type { FoodProduct } from '@/api/food-schemas';
import { productToTemplateItem } from '@/food/meal-items';
import type { HealthSample } from '@/health/types';
import { ANALYTE_IDS } from '@/store/analytes';
import { addDays, type DateKey, rangeDays } from '@/store/days';
import type { Change } from '@/store/types';
import { livedNights, storeNights } from '@/testing/lived-nights';
import { importSamples } from '@/testing/samples';
import type { TestRow, TestStore } from '@/testing/stores';

export const HEAVY_USER = { ownerId: 'heavy-user', timeZone: 'Asia/Jerusalem' };

/** Each holds every minute. */
export const MEASURED_NIGHTS = 61;

const { ownerId } = HEAVY_USER;
const at = (date: DateKey, hour: number) => `${date}T${String(hour).padStart(2, '0')}:00:00.000Z`;
const times = (count: number) => Array.from({ length: count }, (_, index) => index);

export function stepSamples(date: DateKey, revision: number): HealthSample[] {
  return times(11).map((index) => ({
    id: `${date}-${index}`,
    ownerId,
    metric: 'steps',
    sourceRecordId: `${date}-${index}`,
    source: {
      sourceId: 'health-connect',
      kind: 'app',
      displayName: 'Health Connect',
      version: null,
    },
    startAt: at(date, 5 + index),
    endAt: at(date, 6 + index),
    value: 700,
    unit: 'count',
    receivedAt: at(date, 23),
    revision,
  }));
}

/** Twice a year, every value of them. */
function bloodTests(days: readonly DateKey[]): TestRow<'lab_result'>[] {
  const sampled = days.toReversed().filter((_, ago) => ago % 182 === 0);
  return sampled.flatMap((sampledAt, test) =>
    ANALYTE_IDS.map((analyteId) => ({
      id: `${analyteId}-${sampledAt}`,
      ownerId,
      analyteId,
      sampledAt,
      originalValue: 90 + (test % 5),
      originalUnit: 'mg/dL',
      reviewStatus: 'confirmed',
    })),
  );
}

/** A thousand foods in ten years, some of them favourites, and a fixed meal every ten days. */
function ownFoods(days: readonly DateKey[], today: DateKey): Change[] {
  const usedAt = at(today, 12);
  const products = times(Math.ceil(days.length / 3.65)).flatMap((index) => {
    const food = foods[index % foods.length];
    const ingredients = 'קמח חיטה מלאה, מים, שמרים, מלח, '.repeat(8);
    return food ? { ...food, code: `${7_290_000_000_000 + index}`, ingredients } : [];
  });
  const items = products.slice(0, 4).map((product) => productToTemplateItem(product));
  const rowOf = (product: FoodProduct) => ({ id: product.code, ownerId, product });
  const favorites = products.filter((_, index) => index % 5 === 0);
  const dates = { createdAt: usedAt, updatedAt: usedAt };
  return [
    {
      into: 'food_usage',
      rows: products.map((product, index) => ({
        ...rowOf(product),
        lastAmountG: 100,
        useCount: 1 + (index % 40),
        lastUsedAt: usedAt,
      })),
    },
    {
      into: 'food_favorite',
      rows: favorites.map((product) => ({ ...rowOf(product), ...dates, defaultAmountG: 100 })),
    },
    {
      into: 'meal_template',
      rows: days
        .filter((_, index) => index % 10 === 0)
        .map((id) => ({ id, ownerId, title: `ארוחה של ${id}`, items, ...dates })),
    },
  ];
}

const MEDICINES = times(5).map((index) => `medicine-${index}`);

/**
 * So many days up to today. A year brings 4,000 steps samples, 1,500 meals of three items, 2,600
 * drinks, 4,400 cigarettes, 3,650 doses of medicine, 365 nights and as many weighings.
 */
export async function liveThrough(store: TestStore, length: number, today: DateKey) {
  const meals: TestRow<'meal'>[] = [];
  const items: TestRow<'meal_item'>[] = [];
  const drinks: TestRow<'beverage_entry'>[] = [];
  const doses: TestRow<'supplement_log'>[] = [];
  const cigarettes: TestRow<'cigarette_entry'>[] = [];
  const nights: TestRow<'sleep_entry'>[] = [];
  const workouts: TestRow<'workout_session'>[] = [];
  const operations: TestRow<'outbox_operation'>[] = [];
  const weighings: TestRow<'body_measurement'>[] = [];

  const days = rangeDays(addDays(today, 1 - length), today);
  for (const date of days) {
    const ofDay = { ownerId, date, revision: 1 };
    for (const index of times(4)) {
      const id = `meal-${date}-${index}`;
      meals.push({
        ...ofDay,
        id,
        at: at(date, 6 + index),
        title: 'לחם וגבינה',
        status: 'confirmed',
      });
      for (const part of times(3)) {
        items.push({ id: `${id}-${part}`, mealId: id, name: 'לחם', amount: 1, kcal: 120 });
      }
    }
    for (const index of times(7)) {
      const id = `drink-${date}-${index}`;
      drinks.push({ ...ofDay, id, at: at(date, 6 + index), volumeMl: 200, beverageType: 'water' });
      operations.push({ id: `op_${id}`, ownerId, kind: 'beverage.create', state: 'queued' });
    }
    for (const supplementId of MEDICINES) {
      for (const hour of [8, 20]) {
        const id = `${supplementId}-${date}-${hour}`;
        const slot = `reminder:${at(date, hour).slice(11, 16)}`;
        doses.push({ ...ofDay, id, supplementId, slot, status: 'taken', at: at(date, hour) });
      }
    }
    weighings.push({
      id: `weight-${date}`,
      ownerId,
      kind: 'weight',
      unit: 'kg',
      value: 75 + (Date.parse(date) % 7) / 10,
      measuredAt: date,
    });
    for (const index of times(12)) {
      const id = `cigarette-${date}-${index}`;
      const minuteOfDay = (8 + index) * 60;
      cigarettes.push({ id, ownerId, date, at: at(date, 6 + index), minuteOfDay });
    }
    nights.push({ ...ofDay, id: `night-${date}`, source: 'manual', durationMinutes: 430 });
    // Today's was left in the middle.
    const state = date === today ? 'paused' : 'completed';
    const workoutId = 'taichi-open-close';
    workouts.push({ ...ofDay, id: `workout-${date}`, workoutId, state, completedUnits: 4 });
  }
  for (let start = 0; start < days.length; start += 365) {
    const samples = days.slice(start, start + 365).flatMap((date) => stepSamples(date, 1));
    await importSamples(store, samples, HEAVY_USER.timeZone);
  }
  await store.change([
    { into: 'meal', rows: meals },
    { into: 'meal_item', rows: items },
    { into: 'beverage_entry', rows: drinks },
    { into: 'outbox_operation', rows: operations },
    {
      into: 'supplement',
      rows: MEDICINES.map((id) => ({ id, ownerId, name: id, timingKey: 'daily', active: 1 })),
    },
    { into: 'supplement_log', rows: doses },
    { into: 'cigarette_entry', rows: cigarettes },
    { into: 'sleep_entry', rows: nights },
    { into: 'workout_session', rows: workouts },
    { into: 'body_measurement', rows: weighings },
    { into: 'lab_result', rows: bloodTests(days) },
    ...ownFoods(days, today),
  ]);
  // Older ones are never read together, and would take long to write here.
  const measured = Math.min(days.length, MEASURED_NIGHTS);
  await storeNights(store, livedNights({ ...HEAVY_USER, today }, measured));
}
