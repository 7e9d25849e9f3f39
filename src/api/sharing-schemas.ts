import { z } from 'zod';
import { optionalText } from './fields';

const visibilityChoices = {
  smoking: z.boolean(),
  meals: z.boolean(),
  steps: z.boolean(),
  labs: z.boolean(),
  screenTime: z.boolean(),
};
export const sharingVisibility = z.object(visibilityChoices);
export type SharingVisibility = z.output<typeof sharingVisibility>;

/** One member's shared numbers of the day. A hidden category is null. */
export const sharingSummary = z.object({
  smokingToday: z.number().nullable(),
  mealsToday: z.number().nullable(),
  mealCaloriesToday: z.number().min(0).nullish(),
  mealCaloriesCompleteToday: z.boolean().nullish(),
  stepsToday: z.number().nullable(),
  labsCount: z.number().nullable(),
  screenTimeMinutesToday: z.number().nullable(),
});
export type SharingSummary = z.output<typeof sharingSummary>;

/** What is not shared never leaves the phone. */
export function visibleSummary(
  summary: SharingSummary,
  visibility: SharingVisibility,
): SharingSummary {
  const { smoking, meals, steps, labs, screenTime } = visibility;
  return {
    smokingToday: smoking ? summary.smokingToday : null,
    mealsToday: meals ? summary.mealsToday : null,
    mealCaloriesToday: meals ? summary.mealCaloriesToday : null,
    mealCaloriesCompleteToday: meals ? summary.mealCaloriesCompleteToday : null,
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

export const ownGroupSharing = z.strictObject({
  userId: z.string().min(1),
  sharing: z.strictObject({ visibility: z.strictObject(visibilityChoices) }),
});
export type OwnGroupSharing = z.output<typeof ownGroupSharing>;

export const mealPhotosUpload = z.object({
  date: z.string(),
  consentVersion: z.string(),
  photos: z.array(z.object({ mealId: z.string(), thumbnailJpegBase64: z.string() })).max(8),
});
export type MealPhotosUpload = z.output<typeof mealPhotosUpload>;

export const mealPhotosStored = z.object({ count: z.int().min(0).max(8) });

export const mealPhotoVisibility = z.object({ allowed: z.boolean() });
