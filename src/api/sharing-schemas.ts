import { z } from 'zod';
import {
  GROUP_NUMBERS,
  type GroupNumberSchemas,
  MEMBER_SHARE_KEYS,
  type SharingSwitch,
} from '@/store/group-numbers';
import { optionalText } from './fields';

/** Every phone and server speaks of these. One that is older says nothing of later numbers. */
const ALWAYS_SENT: readonly string[] = [
  'smokingToday',
  'mealsToday',
  'stepsToday',
  'labsCount',
  'screenTimeMinutesToday',
];
const isAlwaysSent = ({ name }: { name: string }) => ALWAYS_SENT.includes(name);

const switchesAlwaysSent = GROUP_NUMBERS.filter(isAlwaysSent).map((number) => number.switch);

const visibilityFields = Object.fromEntries(
  MEMBER_SHARE_KEYS.map((name) => [
    name,
    switchesAlwaysSent.includes(name) ? z.boolean() : z.boolean().optional(),
  ]),
) as Record<SharingSwitch, z.ZodOptional<z.ZodBoolean>>;

export const sharingVisibility = z.object(visibilityFields);
/** What a group may see. A switch that is missing is off. */
export type SharingVisibility = z.output<typeof sharingVisibility>;

export const NOTHING_SHARED: SharingVisibility = Object.fromEntries(
  switchesAlwaysSent.map((name) => [name, false]),
);

type SummaryFields = {
  [Name in keyof GroupNumberSchemas]: z.ZodOptional<z.ZodNullable<GroupNumberSchemas[Name]>>;
};

/** One member's shared numbers of the day, as a phone may send them. A hidden one is null. */
export const sharingSummary = z.object(
  Object.fromEntries(
    GROUP_NUMBERS.map((number) => {
      const schema = number.schema.nullable();
      return [number.name, isAlwaysSent(number) ? schema : schema.optional()];
    }),
  ) as SummaryFields,
);
export type SharingSummary = z.output<typeof sharingSummary>;

/** One impossible number of one member must not keep a whole group from being read. */
export const receivedSummary = z.object(
  Object.fromEntries(
    GROUP_NUMBERS.map(({ name, schema }) => [name, schema.nullish().catch(null)]),
  ) as unknown as SummaryFields,
);

/** What is not shared never leaves the phone. */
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

/** A day of one member. */
export const MAX_GROUP_MEAL_PHOTOS = 8;
/** Of a small photo, as base64. */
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
