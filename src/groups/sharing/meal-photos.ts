import { dequal } from 'dequal';
import type { MemberMealPhotos } from '@/api/group-schemas';
import type { OwnedCallOptions } from '@/api/request';
import { updateGroupMealPhotos } from '@/api/sharing';
import { MAX_GROUP_MEAL_PHOTOS, MAX_GROUP_MEAL_THUMB_BASE64 } from '@/api/sharing-schemas';
import { pictures } from '@/platform/pictures';
import type { DateKey } from '@/store/days';
import type { MealRow } from '@/store/tables/meals';
import type { Store } from '@/store/types';

/** A group shows many of them at once, and each member's phone loads them all. */
const THUMBNAILS = [
  { longestSide: 96, tallest: 160, qualities: [0.5] },
  { longestSide: 72, tallest: 160, qualities: [0.35] },
];

async function makeGroupMealThumbnail(address: string): Promise<string | null> {
  for (const limits of THUMBNAILS) {
    const jpeg = await pictures.smallJpeg(address, {
      ...limits,
      shorterThan: MAX_GROUP_MEAL_THUMB_BASE64 + 1,
    });
    if (jpeg) return jpeg;
  }
  return null;
}

const LOCAL_PHOTO = /^(file:\/\/|content:\/\/|blob:|data:image\/(jpeg|png|webp);base64,)/;

/** A photo that its owner lets the groups see. */
export type SharedPhoto = { mealId: string; revision: number; address: string };

function sharedPhotoOf({ id, revision, status, shareMode, photoUri }: MealRow): SharedPhoto[] {
  const isShared = shareMode === 'photo' || shareMode === 'photo-and-nutrition';
  if (status !== 'confirmed' || !isShared || !photoUri || !LOCAL_PHOTO.test(photoUri)) return [];
  return [{ mealId: id, revision, address: photoUri }];
}

/** The latest of the day, in the order in which they were eaten. */
export async function mealsEligibleForGroupPhotos(
  store: Store,
  ownerId: string,
  date: DateKey,
): Promise<SharedPhoto[]> {
  const meals = await store.all('meal', { where: { ownerId, date }, orderBy: { column: 'at' } });
  return meals
    .filter(({ deletedAt }) => !deletedAt)
    .flatMap(sharedPhotoOf)
    .slice(-MAX_GROUP_MEAL_PHOTOS);
}

const asSent = ({ mealId, thumbnailDataUri }: MemberMealPhotos['photos'][number]) => ({
  mealId,
  thumbnailJpegBase64: thumbnailDataUri.slice(thumbnailDataUri.indexOf(',') + 1),
});

const nameOf = ({ mealId, revision, address }: SharedPhoto) =>
  JSON.stringify([mealId, revision, address]);

/** Keeps the thumbnails of the photos that it was asked for last. */
function createThumbnails() {
  let made = new Map<string, string>();

  return async function thumbnailsOf(photos: readonly SharedPhoto[]) {
    const next = new Map<string, string>();
    const thumbnails: { mealId: string; thumbnailJpegBase64: string }[] = [];
    for (const photo of photos) {
      const name = nameOf(photo);
      // One photo that cannot be read must not keep the others as they are: one of them may just
      // have been made private.
      const thumbnail =
        made.get(name) ?? (await makeGroupMealThumbnail(photo.address).catch(() => null));
      if (!thumbnail) continue;
      next.set(name, thumbnail);
      thumbnails.push({ mealId: photo.mealId, thumbnailJpegBase64: thumbnail });
    }
    made = next;
    return thumbnails;
  };
}

type Publication = {
  groupId: string;
  date: DateKey;
  photos: readonly SharedPhoto[];
  /** Of meals that only another phone of the owner knows. */
  others: MemberMealPhotos['photos'];
  /** What the group sees of the owner now. */
  shown: MemberMealPhotos | undefined;
  /** Asked before anything is sent, since thumbnails take time. */
  isCurrent: () => Promise<boolean>;
};

/** Puts the day's photos in the place of those that a group sees; tells whether it had to. */
export function createGroupMealPhotoPublisher() {
  const thumbnailsOf = createThumbnails();
  const published = new Map<string, { wanted: string[]; shown: string[] }>();

  return async function publish(
    { groupId, date, photos, others, shown, isCurrent }: Publication,
    options: OwnedCallOptions,
  ): Promise<boolean> {
    if (!shown?.visible || !shown.consentVersion) return false;
    if (photos.length === 0 && shown.photos.length === others.length) return false;
    const { consentVersion } = shown;
    const wanted = [
      ...[date, consentVersion, ...others.map(({ mealId }) => mealId)],
      ...photos.map(nameOf),
    ];
    const seen = [shown.date ?? '', ...shown.photos.map(({ mealId }) => mealId)];
    if (dequal(published.get(groupId), { wanted, shown: seen })) return false;

    const thumbnails = [...others.map(asSent), ...(await thumbnailsOf(photos))].slice(
      -MAX_GROUP_MEAL_PHOTOS,
    );
    if (!(await isCurrent())) return false;
    await updateGroupMealPhotos(groupId, { date, consentVersion, photos: thumbnails }, options);
    published.set(groupId, { wanted, shown: [date, ...thumbnails.map(({ mealId }) => mealId)] });
    return true;
  };
}

export type MealPhotoPublisher = ReturnType<typeof createGroupMealPhotoPublisher>;
