import { z } from 'zod';

/** Omitting both pictures keeps the current ones; null for both removes them. */
export const publicDisplayProfileUpdate = z.object({
  displayName: z.string(),
  visibleToGroups: z.boolean().optional(),
  avatarJpegBase64: z.string().nullable().optional(),
  avatarThumbJpegBase64: z.string().nullable().optional(),
});
export type PublicDisplayProfileUpdate = z.output<typeof publicDisplayProfileUpdate>;

export const publicDisplayProfileResult = z.object({
  visibleToGroups: z.boolean(),
  displayName: z.string(),
  hasAvatar: z.boolean(),
});

export const displayProfileVisibility = z.object({ visibleToGroups: z.boolean() });
