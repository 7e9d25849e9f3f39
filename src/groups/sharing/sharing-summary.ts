import { NOTHING_SHARED, type SharingSummary, type SharingVisibility } from '@/api/sharing-schemas';
import { getScreenTimeDay } from '@/screen-time/screen-time-day';
import { todaySmokingCount } from '@/smoking/cigarette-log';
import { type DateKey, dateKeyOf } from '@/store/days';
import { getDailySteps } from '@/store/health-samples';
import { getMeals, type MealWithItems } from '@/store/meals';
import type { Store } from '@/store/types';

/** Everything is shared by default; it can be switched off before the group is created. */
export function defaultNewGroupVisibility(): SharingVisibility {
  return { smoking: true, meals: true, steps: true, labs: true, screenTime: true };
}

/** The longest day has 25 hours. */
const MOST_MINUTES = 1500;

/** Null when the phone measures nothing or denies access: the other numbers are still shared. */
async function sharedScreenTimeMinutes(day: DateKey, timeZone: string): Promise<number | null> {
  const measured = await getScreenTimeDay(day, timeZone).catch(() => null);
  const minutes = Math.round(measured?.totalMinutes ?? -1);
  return minutes >= 0 && minutes <= MOST_MINUTES ? minutes : null;
}

const isKnown = (kcal: number | null): kcal is number =>
  kcal !== null && Number.isFinite(kcal) && kcal >= 0;

/** Total calories of the given meals, and whether every item has them; null if none has. */
export function sharedMealNutrition(meals: readonly Pick<MealWithItems, 'items'>[]) {
  const all = meals.flatMap(({ items }) => items.map(({ kcal }) => kcal));
  const known = all.filter(isKnown);
  if (known.length === 0) return { mealCaloriesToday: null, mealCaloriesCompleteToday: null };
  return {
    mealCaloriesToday: Math.round(known.reduce((sum, kcal) => sum + kcal, 0)),
    mealCaloriesCompleteToday:
      known.length === all.length && meals.every(({ items }) => items.length > 0),
  };
}

async function sharedMeals(store: Store, ownerId: string, date: DateKey) {
  const scope = 'nutritionNumbers';
  const [meals, withheld] = await Promise.all([
    getMeals(store, ownerId, date),
    // The privacy screen keeps the calories from all groups.
    store.all('share_grant', { where: { ownerId, scope, allowed: 0 } }),
  ]);
  const eaten = meals.filter(({ meal }) => meal.status === 'confirmed');
  return {
    mealsToday: eaten.length,
    ...sharedMealNutrition(withheld.length > 0 ? [] : eaten),
  };
}

/**
 * The day's numbers that a group may see. Hidden numbers are null and not even read. In a store
 * that is only in memory all are null: entries are missing there, so a 0 would be wrong.
 */
export async function groupSharingSummary(
  store: Store,
  ownerId: string,
  date: DateKey,
  timeZone: string,
  visibility: SharingVisibility,
): Promise<SharingSummary> {
  const visible = store.keepsRecords ? visibility : NOTHING_SHARED;
  const confirmed = { ownerId, reviewStatus: 'confirmed' } as const;
  const [smokingToday, meals, steps, labsCount, screenTimeMinutesToday] = await Promise.all([
    visible.smoking ? todaySmokingCount(store, ownerId, timeZone) : null,
    visible.meals
      ? sharedMeals(store, ownerId, date)
      : { mealsToday: null, ...sharedMealNutrition([]) },
    visible.steps ? getDailySteps(store, ownerId, date, date, timeZone) : null,
    visible.labs ? store.count('lab_result', confirmed) : null,
    visible.screenTime ? sharedScreenTimeMinutes(date, timeZone) : null,
  ]);
  const stepsToday = steps?.get(date)?.value ?? null;
  return { smokingToday, ...meals, stepsToday, labsCount, screenTimeMinutesToday };
}

/** The day of the last update in this time zone; null without one, or for an invalid date. */
export function sharedOn(updatedAt: string | null, timeZone: string): DateKey | null {
  const moment = new Date(updatedAt ?? '');
  return Number.isNaN(moment.getTime()) ? null : dateKeyOf(moment, timeZone);
}
