import { type SharingSummary, type SharingVisibility, sharingSummary } from '@/api/sharing-schemas';
import { getScreenTimeDay } from '@/screen-time/screen-time-day';
import { todaySmokingCount } from '@/smoking/cigarette-log';
import { type DateKey, dateKeyOf } from '@/store/days';
import { getDailySteps } from '@/store/health-samples';
import { getMeals, type MealWithItems } from '@/store/meals';
import type { Store } from '@/store/types';

const MOST_SCREEN_MINUTES = 1500;

export const NOTHING_SHARED: SharingVisibility = {
  smoking: false,
  meals: false,
  steps: false,
  labs: false,
  screenTime: false,
};

/** All that can be shared; a person opening a group takes away what they want to keep. */
export function defaultNewGroupVisibility(): SharingVisibility {
  return { smoking: true, meals: true, steps: true, labs: true, screenTime: true };
}

const isUsable = (kcal: number | null): kcal is number =>
  kcal !== null && Number.isFinite(kcal) && kcal >= 0;

/** The calories of the confirmed meals, and whether none is missing; null while none is known. */
export function sharedMealNutrition(
  confirmed: readonly MealWithItems[],
): Pick<SharingSummary, 'mealCaloriesToday' | 'mealCaloriesCompleteToday'> {
  const all = confirmed.flatMap(({ items }) => items.map(({ kcal }) => kcal));
  const known = all.filter(isUsable);
  if (known.length === 0) return { mealCaloriesToday: null, mealCaloriesCompleteToday: null };
  return {
    mealCaloriesToday: Math.round(known.reduce((sum, kcal) => sum + kcal, 0)),
    mealCaloriesCompleteToday:
      known.length === all.length && confirmed.every(({ items }) => items.length > 0),
  };
}

/** Null also where the phone measures nothing or refuses: that keeps nobody from sharing the rest. */
export async function sharedScreenTimeMinutes(
  day: DateKey,
  timeZone: string,
): Promise<number | null> {
  const { totalMinutes } = await getScreenTimeDay(day, timeZone).catch(() => ({
    totalMinutes: null,
  }));
  if (totalMinutes === null || !(totalMinutes >= 0)) return null;
  const minutes = Math.round(totalMinutes);
  return minutes <= MOST_SCREEN_MINUTES ? minutes : null;
}

/**
 * The day in numbers, as far as a group may see it. What is hidden is not even read. A store that
 * keeps nothing knows nothing of the day, and to say 0 of it would be wrong.
 */
export async function groupSharingSummary(
  store: Store,
  ownerId: string,
  day: DateKey,
  timeZone: string,
  visibility: SharingVisibility,
): Promise<SharingSummary> {
  const { smoking, meals, steps, labs, screenTime } = store.keepsRecords
    ? visibility
    : NOTHING_SHARED;
  const [smoked, eaten, walked, labsCount, minutes] = await Promise.all([
    smoking ? todaySmokingCount(store, ownerId, timeZone) : null,
    meals ? getMeals(store, ownerId, day) : null,
    steps ? getDailySteps(store, ownerId, day, day, timeZone) : null,
    labs ? store.count('lab_result', { ownerId, reviewStatus: 'confirmed' }) : null,
    screenTime ? sharedScreenTimeMinutes(day, timeZone) : null,
  ]);
  const confirmed = eaten?.filter(({ meal }) => meal.status === 'confirmed');
  return {
    smokingToday: smoked,
    mealsToday: confirmed?.length ?? null,
    ...sharedMealNutrition(confirmed ?? []),
    stepsToday: walked?.get(day)?.value ?? null,
    labsCount,
    screenTimeMinutesToday: minutes,
  };
}

const FIELDS = sharingSummary.keyof().options;

/** A 0 is a value, and not the same as nothing. */
export function isSameSummary(one: SharingSummary, other: SharingSummary): boolean {
  return FIELDS.every((field) => (one[field] ?? null) === (other[field] ?? null));
}

/** Whether the day has left its marks on the phone. */
export const isEventful = ({ smokingToday, mealsToday, stepsToday }: SharingSummary): boolean =>
  Boolean(smokingToday || mealsToday || stepsToday);

/** The day on which a member last shared something; null also for a moment that cannot be read. */
export function sharedOn(updatedAt: string | null, timeZone: string): DateKey | null {
  const moment = new Date(updatedAt ?? '');
  return Number.isNaN(moment.getTime()) ? null : dateKeyOf(moment, timeZone);
}

export function isSharedOn(day: DateKey, updatedAt: string | null, timeZone: string): boolean {
  return sharedOn(updatedAt, timeZone) === day;
}
