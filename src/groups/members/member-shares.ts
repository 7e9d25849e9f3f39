import type { MemberRecord } from '@/api/group-schemas';
import type { SharingSummary, SharingVisibility } from '@/api/sharing-schemas';
import type { DateKey } from '@/store/days';
import { sharedOn } from '../sharing/sharing-summary';

export type ShareKey = keyof SharingVisibility;

/** In the order in which people see them. */
export const MEMBER_SHARE_KEYS = [
  'smoking',
  'meals',
  'steps',
  'labs',
  'screenTime',
] as const satisfies readonly ShareKey[];

const VALUES = {
  smoking: 'smokingToday',
  meals: 'mealsToday',
  steps: 'stepsToday',
  labs: 'labsCount',
  screenTime: 'screenTimeMinutesToday',
} as const satisfies Record<ShareKey, keyof SharingSummary>;

const MOST_PHOTOS = 8;
const LONGEST_PHOTO = 21_871;
const PHOTO = /^data:image\/jpeg;base64,[A-Za-z0-9+/=]+$/;

/** What one member shows of one thing. A 0 is a value; "stale" is not of today. */
export type MemberMetric = {
  key: ShareKey;
  visible: boolean;
  value: number | null;
  stale: boolean;
};

type Sharing = Pick<MemberRecord, 'sharing'>;

/** The day on which the viewer's phone last heard of this member. */
export function memberShareDateKey({ sharing }: Sharing, timeZone: string): DateKey | null {
  return sharedOn(sharing?.updatedAt ?? null, timeZone);
}

export function memberSharedMetrics(
  member: Sharing,
  today: DateKey,
  timeZone: string,
): MemberMetric[] {
  const isOld = memberShareDateKey(member, timeZone) !== today;
  const { visibility, summary } = member.sharing ?? {};
  return MEMBER_SHARE_KEYS.map((key) => {
    const visible = visibility?.[key] === true;
    const value = visible && !isOld ? (summary?.[VALUES[key]] ?? null) : null;
    return { key, visible, value, stale: visible && isOld };
  });
}

export function memberDailyNutrition(member: Sharing, today: DateKey, timeZone: string) {
  const visible = member.sharing?.visibility.meals === true;
  const stale = visible && memberShareDateKey(member, timeZone) !== today;
  const summary = visible && !stale ? member.sharing?.summary : undefined;
  const kcal = summary?.mealCaloriesToday ?? null;
  return {
    visible,
    stale,
    calories: kcal === null ? null : Math.round(kcal),
    complete: summary?.mealCaloriesCompleteToday === true,
  };
}

/** Only small photos of today, of somebody who shows both their meals and the photos. */
export function visibleMemberMealPhotos(
  { sharing, mealPhotos }: Pick<MemberRecord, 'sharing' | 'mealPhotos'>,
  today: DateKey,
) {
  const isShown = sharing?.visibility.meals && mealPhotos?.visible && mealPhotos.date === today;
  if (!isShown) return [];
  return mealPhotos.photos
    .filter(({ thumbnailDataUri: photo }) => photo.length <= LONGEST_PHOTO && PHOTO.test(photo))
    .slice(0, MOST_PHOTOS);
}
