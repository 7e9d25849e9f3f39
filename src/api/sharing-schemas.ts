import { z } from 'zod';
import {
  GROUP_NUMBERS,
  type GroupNumberSchemas,
  MEMBER_SHARE_KEYS,
  type SharingSwitch,
} from '@/store/group-numbers';
import { optionalText } from './fields';

/** Required fields. Older applications and servers do not know the others. */
const REQUIRED_NUMBERS: readonly string[] = [
  'smokingToday',
  'mealsToday',
  'stepsToday',
  'labsCount',
  'screenTimeMinutesToday',
];
const isRequired = ({ name }: { name: string }) => REQUIRED_NUMBERS.includes(name);

const requiredSwitches = GROUP_NUMBERS.filter(isRequired).map((number) => number.switch);

const visibilityFields = Object.fromEntries(
  MEMBER_SHARE_KEYS.map((name) => [
    name,
    requiredSwitches.includes(name) ? z.boolean() : z.boolean().optional(),
  ]),
) as Record<SharingSwitch, z.ZodOptional<z.ZodBoolean>>;

export const sharingVisibility = z.object(visibilityFields);
/** What a group may see. A missing switch is off. */
export type SharingVisibility = z.output<typeof sharingVisibility>;

export const NOTHING_SHARED: SharingVisibility = Object.fromEntries(
  requiredSwitches.map((name) => [name, false]),
);

type SummaryFields = {
  [Name in keyof GroupNumberSchemas]: z.ZodOptional<z.ZodNullable<GroupNumberSchemas[Name]>>;
};

/** The numbers of the day that a member uploads. Hidden ones are null. */
export const sharingSummary = z.object(
  Object.fromEntries(
    GROUP_NUMBERS.map((number) => {
      const schema = number.schema.nullable();
      return [number.name, isRequired(number) ? schema : schema.optional()];
    }),
  ) as SummaryFields,
);
export type SharingSummary = z.output<typeof sharingSummary>;

/** Reads an impossible number as null, so that it does not invalidate the whole group. */
export const receivedSummary = z.object(
  Object.fromEntries(
    GROUP_NUMBERS.map(({ name, schema }) => [name, schema.nullish().catch(null)]),
  ) as unknown as SummaryFields,
);

/** Replaces the numbers that are not shared by null. */
export function visibleSummary(
  summary: SharingSummary,
  visibility: SharingVisibility,
): SharingSummary {
  return Object.fromEntries(
    GROUP_NUMBERS.map((number) => [
      number.name,
      visibility[number.switch] ? (summary[number.name] ?? null) : null,
    ]),
  );
}

export const memberSharing = z.object({
  visibility: sharingVisibility,
  summary: receivedSummary,
  updatedAt: optionalText,
});
export type MemberSharing = z.output<typeof memberSharing>;

export const ownGroupSharing = z.strictObject({
  userId: z.string().min(1),
  sharing: z.strictObject({ visibility: z.strictObject(visibilityFields) }),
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
export type MealPhotosUpload = z.output<typeof mealPhotosUpload>;

export const mealPhotosStored = z.object({ count: z.int().min(0).max(MAX_GROUP_MEAL_PHOTOS) });

export const mealPhotoVisibility = z.object({ allowed: z.boolean() });
