import { type BeverageEntry, getBeverages } from './beverages';
import type { DateKey } from './days';
import type { BeverageType } from './enums';
import { getMeals, type MealWithItems } from './meals';
import { round2 } from './scoring';
import type { BeverageContainer } from './settings';
import type { Store } from './types';

export type HydrationSummary = {
  beveragesMl: number;
  plainWaterMl: number;
  otherBeveragesMl: number;
  estimatedFoodWaterMl: number | null;
  totalWaterAllSourcesMl: number | null;
  entryCount: number;
  duplicatesSkipped: number;
  byType: Record<BeverageType, number>;
};

const NO_DRINKS: HydrationSummary['byType'] = {
  water: 0,
  coffee: 0,
  tea: 0,
  juice: 0,
  soda: 0,
  milk: 0,
  soup: 0,
  other: 0,
};

const wholeMl = (volume: number) => Math.max(0, Math.round(volume));

const inTimeOrder = (a: BeverageEntry, b: BeverageEntry) =>
  a.at < b.at ? -1 : Number(a.at > b.at);

/** Manual entries first, then the highest revision, then the earliest time. */
const byPrecedence = (a: BeverageEntry, b: BeverageEntry) =>
  Number(b.source === 'manual') - Number(a.source === 'manual') ||
  b.revision - a.revision ||
  inTimeOrder(a, b);

/** Entries that are linked to the same item of a meal are one drink. */
export function dedupeBeverages(entries: readonly BeverageEntry[]) {
  const kept = new Map<string, BeverageEntry>();
  const skipped: BeverageEntry[] = [];
  for (const entry of entries.filter(({ deletedAt }) => !deletedAt).sort(byPrecedence)) {
    const drink = entry.linkedMealItemId
      ? `meal-item:${entry.linkedMealItemId}`
      : `entry:${entry.id}`;
    if (kept.has(drink)) skipped.push(entry);
    else kept.set(drink, entry);
  }
  return { kept: [...kept.values()].sort(inTimeOrder), skipped };
}

export function summarizeHydration(
  entries: readonly BeverageEntry[],
  options: { estimatedFoodWaterMl?: number | null } = {},
): HydrationSummary {
  const { kept, skipped } = dedupeBeverages(entries);
  const byType = { ...NO_DRINKS };
  for (const { beverageType, volumeMl } of kept) byType[beverageType] += wholeMl(volumeMl);
  const beveragesMl = Object.values(byType).reduce((sum, volume) => sum + volume, 0);
  const foodMl = options.estimatedFoodWaterMl ?? null;
  const estimatedFoodWaterMl = foodMl === null ? null : wholeMl(foodMl);
  return {
    beveragesMl,
    plainWaterMl: byType.water,
    otherBeveragesMl: beveragesMl - byType.water,
    estimatedFoodWaterMl,
    totalWaterAllSourcesMl:
      estimatedFoodWaterMl === null ? null : beveragesMl + estimatedFoodWaterMl,
    entryCount: kept.length,
    duplicatesSkipped: skipped.length,
    byType,
  };
}

/** The summary of one day, with the water in its confirmed meals. */
export function hydrationOfDay(
  entries: readonly BeverageEntry[],
  meals: readonly MealWithItems[],
): HydrationSummary {
  const foodWaterMl = meals
    .filter(({ meal }) => meal.status === 'confirmed')
    .flatMap(({ items }) => items)
    .reduce((sum, { waterMl }) => sum + (waterMl ?? 0), 0);
  return summarizeHydration(entries, {
    estimatedFoodWaterMl: foodWaterMl > 0 ? foodWaterMl : null,
  });
}

export async function getHydration(
  store: Store,
  ownerId: string,
  date: DateKey,
): Promise<HydrationSummary> {
  const [entries, meals] = await Promise.all([
    getBeverages(store, ownerId, date),
    getMeals(store, ownerId, date),
  ]);
  return hydrationOfDay(entries, meals);
}

/** Water in food does not count toward the goal. */
export function hydrationProgress(
  { beveragesMl }: Pick<HydrationSummary, 'beveragesMl'>,
  goal: { beveragesMl: number | null },
) {
  const goalMl = goal.beveragesMl ?? 0;
  if (goalMl <= 0) return { ratio: null, percent: null, remainingMl: null };
  const ratio = Math.min(1, beveragesMl / goalMl);
  return {
    ratio,
    percent: Math.round(ratio * 100),
    remainingMl: Math.max(0, goalMl - beveragesMl),
  };
}

/** The volume in cups, bottles or glasses of one size. Not used by a screen yet. */
export function asContainerCount(volumeMl: number, container: Pick<BeverageContainer, 'volumeMl'>) {
  if (container.volumeMl <= 0) return { whole: 0, fraction: 0, exact: true };
  const count = volumeMl / container.volumeMl;
  const whole = Math.floor(count);
  const fraction = round2(count - whole);
  return { whole, fraction, exact: fraction === 0 };
}
