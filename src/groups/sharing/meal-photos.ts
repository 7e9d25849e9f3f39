import type { MemberMealPhotos } from '@/api/group-schemas';
import type { OwnedCallOptions } from '@/api/request';
import {
  MAX_GROUP_MEAL_PHOTOS,
  MAX_GROUP_MEAL_THUMB_BASE64,
  type MealPhotoUpload,
} from '@/api/sharing-schemas';
import { logFailure } from '@/platform/log-failure';
import { pictures } from '@/platform/pictures';
import type { DateKey } from '@/store/days';
import type { MealRow } from '@/store/tables/meals';

/** Small, because the member list contains the photos of all members. Tried in order. */
const THUMBNAILS = [
  { longestSide: 96, tallest: 160, qualities: [0.5] },
  { longestSide: 72, tallest: 160, qualities: [0.35] },
];

export async function makeGroupMealThumbnail(address: string): Promise<string> {
  for (const limits of THUMBNAILS) {
    const shorterThan = MAX_GROUP_MEAL_THUMB_BASE64 + 1;
    const jpeg = await pictures.smallJpeg(address, { ...limits, shorterThan });
    if (jpeg) return jpeg;
  }
  throw new Error('meal thumbnail too large');
}

const LOCAL_PHOTO = /^(file:\/\/|content:\/\/|blob:|data:image\/(jpeg|png|webp);base64,)/;

type PhotoMeal = MealRow & { photoUri: string };

/** The day's last meals whose photo the owner shares, in the order given. */
export function mealsEligibleForGroupPhotos(
  meals: readonly MealRow[],
  ownerId: string,
  date: DateKey,
): PhotoMeal[] {
  return meals
    .filter((meal): meal is PhotoMeal => LOCAL_PHOTO.test(meal.photoUri ?? ''))
    .filter((meal) => meal.ownerId === ownerId && meal.date === date && !meal.deletedAt)
    .filter(({ status }) => status === 'confirmed')
    .filter(({ shareMode }) => shareMode === 'photo' || shareMode === 'photo-and-nutrition')
    .slice(-MAX_GROUP_MEAL_PHOTOS);
}

const CACHED_THUMBNAILS = 16;

type Dependencies = {
  /** The owner who may share now, or null. */
  getCurrentOwnerId(): string | null;
  getCurrentDay(): DateKey;
  getMeals(ownerId: string, date: DateKey): Promise<MealRow[]>;
  makeThumbnail(address: string): Promise<string>;
  upload(groupId: string, upload: MealPhotoUpload, options: OwnedCallOptions): Promise<void>;
};

const idsOf = (photos: readonly { mealId: string }[]) =>
  photos.map(({ mealId }) => mealId).join('|');

/**
 * Returns a function that replaces the photos of the day that a group sees of the owner. It resolves
 * with false if nothing had changed, or if the owner or the day has changed meanwhile.
 */
export function createGroupMealPhotoPublisher(dependencies: Dependencies) {
  const { getCurrentOwnerId, getCurrentDay, getMeals, makeThumbnail, upload } = dependencies;
  const thumbnails = new Map<string, string>();
  const published = new Map<string, { meals: string; ids: string }>();

  async function thumbnailOf({ ownerId, id, revision, photoUri }: PhotoMeal): Promise<string> {
    const key = JSON.stringify([ownerId, id, revision, photoUri]);
    const known = thumbnails.get(key);
    if (known) return known;
    const made = await makeThumbnail(photoUri);
    thumbnails.set(key, made);
    const [oldest = key] = thumbnails.keys();
    if (thumbnails.size > CACHED_THUMBNAILS) thumbnails.delete(oldest);
    return made;
  }

  return async function publish(
    groupId: string,
    shown: MemberMealPhotos | undefined,
    options: OwnedCallOptions,
  ): Promise<boolean> {
    const { expectedOwnerId: ownerId, signal } = options;
    const date = getCurrentDay();
    const isCurrent = () =>
      !signal?.aborted && getCurrentOwnerId() === ownerId && getCurrentDay() === date;
    if (!isCurrent() || !shown?.visible || !shown.consentVersion) return false;

    const { consentVersion } = shown;
    const eligible = mealsEligibleForGroupPhotos(await getMeals(ownerId, date), ownerId, date);
    const meals = JSON.stringify([
      [ownerId, date, consentVersion],
      ...eligible.map(({ id, revision, photoUri }) => [id, revision, photoUri]),
    ]);
    const last = published.get(groupId);
    if (shown.date === date && last?.meals === meals && last.ids === idsOf(shown.photos)) {
      return false;
    }

    const photos: MealPhotoUpload['photos'] = [];
    for (const meal of eligible) {
      if (!isCurrent()) return false;
      // Left out if it fails: otherwise no photo could be removed from the group any more.
      const thumbnail = await thumbnailOf(meal).catch(logFailure('making a photo small'));
      if (thumbnail) photos.push({ mealId: meal.id, thumbnailJpegBase64: thumbnail });
    }
    if (!isCurrent()) return false;
    await upload(groupId, { date, consentVersion, photos }, options);
    published.set(groupId, { meals, ids: idsOf(photos) });
    return true;
  };
}

export type MealPhotoPublisher = ReturnType<typeof createGroupMealPhotoPublisher>;
