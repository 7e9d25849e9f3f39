import { NOTHING_SHARED, type SharingSummary, type SharingVisibility } from '@/api/sharing-schemas';
import { getScreenTimeDay } from '@/screen-time/screen-time-day';
import { todaySmokingCount } from '@/smoking/cigarette-log';
import { type DateKey, dateKeyOf } from '@/store/days';
import { GROUP_NUMBERS, MEMBER_SHARE_KEYS, type OwnerDay } from '@/store/group-numbers';
import { getMeals } from '@/store/meals';
import type { Store } from '@/store/types';

/** Everything is shared by default; it can be switched off before the group is created. */
export function defaultNewGroupVisibility(): SharingVisibility {
  return Object.fromEntries(MEMBER_SHARE_KEYS.map((name) => [name, true]));
}

/** Null when the phone measures nothing or denies access: the other numbers are still shared. */
async function sharedScreenTimeMinutes(day: DateKey, timeZone: string): Promise<number | null> {
  const { totalMinutes } = await getScreenTimeDay(day, timeZone).catch(() => ({
    totalMinutes: null,
  }));
  if (totalMinutes === null || !(totalMinutes >= 0)) return null;
  return Math.round(totalMinutes);
}

/** Names of the numbers that the privacy settings hide from all groups. */
async function withheldNumbers(store: Store, ownerId: string): Promise<Set<string>> {
  const refused = await store.all('share_grant', { where: { ownerId, allowed: 0 } });
  const scopes = refused.map(({ scope }) => scope);
  const withheld = GROUP_NUMBERS.filter(({ grant }) => grant && scopes.includes(grant));
  return new Set(withheld.map(({ name }) => name));
}

async function confirmedMeals(store: Store, ownerId: string, date: DateKey) {
  const meals = await getMeals(store, ownerId, date);
  return meals.filter(({ meal }) => meal.status === 'confirmed');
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
  let meals: ReturnType<typeof confirmedMeals> | undefined;
  const day: OwnerDay = {
    store,
    ownerId,
    date,
    timeZone,
    countCigarettes: () => todaySmokingCount(store, ownerId, timeZone),
    confirmedMeals() {
      meals ??= confirmedMeals(store, ownerId, date);
      return meals;
    },
    screenTimeMinutes: () => sharedScreenTimeMinutes(date, timeZone),
  };
  const isAnyVisible = Object.values(visible).includes(true);
  const withheld = isAnyVisible ? await withheldNumbers(store, ownerId) : new Set();
  const numbers = await Promise.all(
    GROUP_NUMBERS.map(async ({ name, schema, switch: key, read }) => {
      if (!visible[key] || withheld.has(name)) return [name, null];
      // The server would reject the whole summary because of one invalid number.
      return [name, schema.safeParse(await read(day)).data ?? null];
    }),
  );
  return Object.fromEntries(numbers);
}

/** Compares all numbers; unlike a missing one, 0 is a value. */
export function sameSummary(one: SharingSummary, other: SharingSummary): boolean {
  return GROUP_NUMBERS.every(({ name }) => (one[name] ?? null) === (other[name] ?? null));
}

/** The day of the last update in this time zone; null without one, or for an invalid date. */
export function sharedOn(updatedAt: string | null, timeZone: string): DateKey | null {
  const moment = new Date(updatedAt ?? '');
  return Number.isNaN(moment.getTime()) ? null : dateKeyOf(moment, timeZone);
}
