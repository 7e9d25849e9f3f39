import { dequal } from 'dequal';
import type { MemberMealPhotos } from '@/api/group-schemas';
import type { OwnedCallOptions } from '@/api/request';
import { updateGroupMealPhotos } from '@/api/sharing';
import { MAX_GROUP_MEAL_PHOTOS, MAX_GROUP_MEAL_THUMB_BASE64 } from '@/api/sharing-schemas';
import { logFailure } from '@/platform/log-failure';
import { pictures } from '@/platform/pictures';
import type { DateKey } from '@/store/days';
import type { MealRow } from '@/store/tables/meals';
import type { Store } from '@/store/types';

/** Small, because the member list contains the photos of all members. Tried in order. */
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

/** A photo that the owner shares with their groups. */
export type SharedPhoto = { mealId: string; revision: number; address: string };

function sharedPhotoOf({ id, revision, status, shareMode, photoUri }: MealRow): SharedPhoto[] {
  const isShared = shareMode === 'photo' || shareMode === 'photo-and-nutrition';
  if (status !== 'confirmed' || !isShared || !photoUri || !LOCAL_PHOTO.test(photoUri)) return [];
  return [{ mealId: id, revision, address: photoUri }];
}

/** The day's last shared photos, in the order of their meals. */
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

const toUpload = ({ mealId, thumbnailDataUri }: MemberMealPhotos['photos'][number]) => ({
  mealId,
  thumbnailJpegBase64: thumbnailDataUri.slice(thumbnailDataUri.indexOf(',') + 1),
});

const photoKey = ({ mealId, revision, address }: SharedPhoto) =>
  JSON.stringify([mealId, revision, address]);

/** Creates thumbnails, and caches those of the last call. */
function createThumbnails() {
  let made = new Map<string, string>();

  return async function thumbnailsOf(photos: readonly SharedPhoto[]) {
    const next = new Map<string, string>();
    const thumbnails: { mealId: string; thumbnailJpegBase64: string }[] = [];
    for (const photo of photos) {
      const key = photoKey(photo);
      // A photo that cannot be read is left out. Failing would keep the old list in the group, with
      // photos that may have been made private since.
      const thumbnail =
        made.get(key) ??
        (await makeGroupMealThumbnail(photo.address).catch(
          logFailure('making the thumbnail of a meal photo'),
        ));
      if (!thumbnail) continue;
      next.set(key, thumbnail);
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
  /** Photos of meals that were entered on another phone of the owner. */
  others: MemberMealPhotos['photos'];
  /** The photos that the group sees at present. */
  shown: MemberMealPhotos | undefined;
  /** Checked before the upload, since making thumbnails takes time. */
  isCurrent: () => Promise<boolean>;
};

/** Returns a function that replaces a group's photos of the owner; false if nothing had changed. */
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
      ...photos.map(photoKey),
    ];
    const seen = [shown.date ?? '', ...shown.photos.map(({ mealId }) => mealId)];
    if (dequal(published.get(groupId), { wanted, shown: seen })) return false;

    const thumbnails = [...others.map(toUpload), ...(await thumbnailsOf(photos))].slice(
      -MAX_GROUP_MEAL_PHOTOS,
    );
    if (!(await isCurrent())) return false;
    await updateGroupMealPhotos(groupId, { date, consentVersion, photos: thumbnails }, options);
    published.set(groupId, { wanted, shown: [date, ...thumbnails.map(({ mealId }) => mealId)] });
    return true;
  };
}

export type MealPhotoPublisher = ReturnType<typeof createGroupMealPhotoPublisher>;
