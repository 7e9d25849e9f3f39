import { z } from 'zod';
import { optionalFlag, optionalList, optionalNumber, optionalText } from './fields';
import { MAX_GROUP_MEAL_PHOTOS, memberSharing } from './sharing-schemas';

const groupRecord = z
  .object({
    groupId: z.string().nullish(),
    id: z.string().nullish(),
    name: optionalText,
    memberCount: optionalNumber,
    timezone: optionalText,
    role: optionalText,
    weekStartsOn: optionalNumber,
  })
  .transform(({ groupId, id: plainId, ...group }, context) => {
    const id = groupId ?? plainId;
    if (!id) {
      context.addIssue({ code: 'custom', message: 'חסר מזהה קבוצה בתשובת השרת' });
      return z.NEVER;
    }
    return { id, ...group };
  });
export type GroupRecord = z.output<typeof groupRecord>;

/** The server returns a single group either directly or under `group`. */
export const groupAnswer = z.union([
  groupRecord,
  z.object({ group: groupRecord }).transform(({ group }) => group),
]);

const inviteRecord = z.object({
  code: z.string().min(1),
  expiresAt: optionalText,
  url: optionalText,
});
export type InviteRecord = z.output<typeof inviteRecord>;

export const inviteAnswer = z.union([
  inviteRecord,
  z.object({ invite: inviteRecord }).transform(({ invite }) => invite),
]);

export const myGroupsState = z.object({ groups: optionalList(groupRecord) });

const memberMealPhotos = z.object({
  visible: z.boolean(),
  consentVersion: optionalText,
  date: optionalText,
  photos: z
    .array(z.object({ mealId: z.string(), thumbnailDataUri: z.string() }))
    .max(MAX_GROUP_MEAL_PHOTOS),
});
export type MemberMealPhotos = z.output<typeof memberMealPhotos>;

const memberRecord = z.object({
  userId: z.string(),
  displayName: optionalText,
  avatarUrl: optionalText,
  role: optionalText,
  joinedAt: optionalText,
  mealPhotos: memberMealPhotos.optional(),
  sharing: memberSharing.optional(),
});
export type MemberRecord = z.output<typeof memberRecord>;

export const groupMembers = z.object({ members: optionalList(memberRecord) });

export const displayProfile = z.object({ displayName: optionalText, avatarDataUri: optionalText });

const leaderboardRow = z.object({
  userId: z.string(),
  displayName: optionalText,
  avatarUrl: optionalText,
  rank: optionalNumber,
  average: optionalNumber,
  validDays: optionalNumber,
  eligible: optionalFlag,
  corrected: optionalFlag,
});
export type LeaderboardRow = z.output<typeof leaderboardRow>;

export const leaderboard = z.object({
  weekStart: optionalText,
  weekEnd: optionalText,
  status: optionalText,
  rows: optionalList(leaderboardRow),
});
export type Leaderboard = z.output<typeof leaderboard>;

export const groupGoalRecord = z.object({
  unitKey: optionalText,
  target: optionalNumber,
  achieved: optionalNumber,
  activeMembers: optionalNumber,
  memberCount: optionalNumber,
  weekStart: optionalText,
  weekEnd: optionalText,
});
