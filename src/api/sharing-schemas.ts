import { z } from 'zod';
import { optionalText } from './fields';

export const sharingVisibility = z.object({
  smoking: z.boolean(),
  meals: z.boolean(),
  steps: z.boolean(),
  labs: z.boolean(),
  screenTime: z.boolean(),
});
/** What a group may see. */
export type SharingVisibility = z.output<typeof sharingVisibility>;
export type ShareKey = keyof SharingVisibility;

/** In display order. */
export const MEMBER_SHARE_KEYS: readonly ShareKey[] = sharingVisibility.keyof().options;

export const NOTHING_SHARED: SharingVisibility = {
  smoking: false,
  meals: false,
  steps: false,
  labs: false,
  screenTime: false,
};

const shared = z.number().nullable();

/** The numbers of the day that a member shares. Hidden ones are null. */
export const sharingSummary = z.object({
  smokingToday: shared,
  mealsToday: shared,
  // Older applications do not send the calories.
  mealCaloriesToday: z.number().min(0).nullish(),
  mealCaloriesCompleteToday: z.boolean().nullish(),
  stepsToday: shared,
  labsCount: shared,
  screenTimeMinutesToday: shared,
});
export type SharingSummary = z.output<typeof sharingSummary>;

/** Replaces the numbers that are not shared by null. */
export function visibleSummary(
  summary: SharingSummary,
  { smoking, meals, steps, labs, screenTime }: SharingVisibility,
): SharingSummary {
  return {
    smokingToday: smoking ? summary.smokingToday : null,
    mealsToday: meals ? summary.mealsToday : null,
    mealCaloriesToday: meals ? (summary.mealCaloriesToday ?? null) : null,
    mealCaloriesCompleteToday: meals ? (summary.mealCaloriesCompleteToday ?? null) : null,
    stepsToday: steps ? summary.stepsToday : null,
    labsCount: labs ? summary.labsCount : null,
    screenTimeMinutesToday: screenTime ? summary.screenTimeMinutesToday : null,
  };
}

export const memberSharing = z.object({
  visibility: sharingVisibility,
  summary: sharingSummary,
  updatedAt: optionalText,
});
export type MemberSharing = z.output<typeof memberSharing>;

/** What a member lets a group see, and since when. */
export type SharingChoice = Pick<MemberSharing, 'visibility' | 'updatedAt'>;

export const ownGroupSharing = z.strictObject({
  userId: z.string().min(1),
  sharing: z.strictObject({ visibility: sharingVisibility.strict() }),
});

/** Photos that a member can share on one day. */
export const MAX_GROUP_MEAL_PHOTOS = 8;
/** Length of a thumbnail's base64 text. */
export const MAX_GROUP_MEAL_THUMB_BASE64 = 21_848;

export const mealPhotosUpload = z.object({
  date: z.string(),
  consentVersion: z.string(),
  photos: z
    .array(z.object({ mealId: z.string(), thumbnailJpegBase64: z.string() }))
    .max(MAX_GROUP_MEAL_PHOTOS),
});
export type MealPhotoUpload = z.output<typeof mealPhotosUpload>;

export const mealPhotosStored = z.object({ count: z.int().min(0).max(MAX_GROUP_MEAL_PHOTOS) });

export const mealPhotoVisibility = z.object({ allowed: z.boolean() });
