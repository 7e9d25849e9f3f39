import type { MemberMealPhotos, MemberRecord } from '@/api/group-schemas';
import { MAX_GROUP_MEAL_PHOTOS, MAX_GROUP_MEAL_THUMB_BASE64 } from '@/api/sharing-schemas';
import { formatNumber, formatScreenTimeDuration } from '@/i18n/format';
import type { DateKey } from '@/store/days';
import { GROUP_NUMBERS, type SharingSwitch } from '@/store/group-numbers';
import { sharedOn } from '../sharing/sharing-summary';

const PHOTO = /^data:image\/jpeg;base64,([A-Za-z0-9+/=]+)$/;

/** One number as a member's card shows it. */
export type MemberMetric = {
  key: SharingSwitch;
  label: string;
  visible: boolean;
  /** As it is written; null when there is none. A 0 is a value. */
  value: string | null;
  /** Not of today. */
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
  return GROUP_NUMBERS.flatMap(({ name, switch: key, label, unit }) => {
    if (!label) return [];
    const visible = visibility?.[key] === true;
    const value = visible && !isOld ? summary?.[name] : null;
    const write = unit === 'minutes' ? formatScreenTimeDuration : formatNumber;
    const written = typeof value === 'number' ? write(value) : null;
    return { key, label, visible, value: written, stale: visible && isOld };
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
  const isSmall = ({ thumbnailDataUri }: MemberMealPhotos['photos'][number]) => {
    const [, jpeg] = PHOTO.exec(thumbnailDataUri) ?? [];
    return jpeg !== undefined && jpeg.length <= MAX_GROUP_MEAL_THUMB_BASE64;
  };
  return mealPhotos.photos.filter(isSmall).slice(0, MAX_GROUP_MEAL_PHOTOS);
}
