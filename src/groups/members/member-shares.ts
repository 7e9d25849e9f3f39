import type { MemberMealPhotos, MemberRecord } from '@/api/group-schemas';
import {
  MAX_GROUP_MEAL_PHOTOS,
  MAX_GROUP_MEAL_THUMB_BASE64,
  MEMBER_SHARE_KEYS,
  type ShareKey,
} from '@/api/sharing-schemas';
import { formatNumber, formatScreenTimeDuration } from '@/i18n/format';
import { he } from '@/i18n/he';
import type { DateKey } from '@/store/days';
import { sharedOn } from '../sharing/sharing-summary';

const { mealCountToday, sharing: labels } = he.groups;

/** The number on each tile, and its label. */
const TILES = {
  smoking: ['smokingToday', labels.smoking],
  meals: ['mealsToday', mealCountToday],
  steps: ['stepsToday', labels.steps],
  labs: ['labsCount', labels.labs],
  screenTime: ['screenTimeMinutesToday', labels.screenTime],
} as const satisfies Record<ShareKey, unknown>;

const PHOTO = /^data:image\/jpeg;base64,([A-Za-z0-9+/=]+)$/;

/** A shared number on a member's card. */
export type MemberMetric = {
  key: ShareKey;
  label: string;
  visible: boolean;
  value: number | null;
  /** Visible to the group, but last updated on an earlier day. */
  stale: boolean;
};

export type MemberNutrition = {
  visible: boolean;
  stale: boolean;
  /** Whole kilocalories. */
  calories: number | null;
  /** False when the calories of some eaten item are unknown. */
  complete: boolean;
};

type Sharing = Pick<MemberRecord, 'sharing'>;

/** The day on which a member last shared something, in the time zone of the viewer. */
export function memberShareDateKey({ sharing }: Sharing, timeZone: string): DateKey | null {
  return sharedOn(sharing?.updatedAt ?? null, timeZone);
}

export function memberSharedMetrics(
  member: Sharing,
  today: DateKey,
  timeZone: string,
): MemberMetric[] {
  const isOutdated = memberShareDateKey(member, timeZone) !== today;
  const { visibility, summary } = member.sharing ?? {};
  return MEMBER_SHARE_KEYS.map((key) => {
    const [name, label] = TILES[key];
    const visible = visibility?.[key] === true;
    const value = visible && !isOutdated ? (summary?.[name] ?? null) : null;
    return { key, label, visible, stale: visible && isOutdated, value };
  });
}

/** The value as people read it; null without one. */
export function formatMetric({ key, value }: MemberMetric): string | null {
  if (value === null) return null;
  return key === 'screenTime' ? formatScreenTimeDuration(value) : formatNumber(value);
}

export function memberDailyNutrition(
  member: Sharing,
  today: DateKey,
  timeZone: string,
): MemberNutrition {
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

/** Today's photos of a member who shares both meals and photos; oversized ones are left out. */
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
