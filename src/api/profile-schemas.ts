import { z } from 'zod';

/** Both pictures left out keep the current ones; two nulls remove them. */
export const displayProfileUpload = z.object({
  displayName: z.string(),
  visibleToGroups: z.boolean().optional(),
  avatarJpegBase64: z.string().nullable().optional(),
  avatarThumbJpegBase64: z.string().nullable().optional(),
});
export type DisplayProfileUpload = z.output<typeof displayProfileUpload>;

export const publicDisplayProfile = z.object({
  visibleToGroups: z.boolean(),
  displayName: z.string(),
  hasAvatar: z.boolean(),
});

export const displayProfileVisibility = z.object({ visibleToGroups: z.boolean() });
