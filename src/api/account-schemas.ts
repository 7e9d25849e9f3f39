import { z } from 'zod';
import { isId, optionalFlag, optionalList, optionalText } from './fields';

/**
 * Accepts only web addresses and embedded images. The picture may be uploaded again as the owner's,
 * so an address of a file on this phone would leak that file.
 */
const accountPicture = optionalText.transform((address) =>
  address && /^(https?:\/\/|data:image\/)/.test(address) ? address : null,
);

export const accountUser = z
  .object({
    userId: z.string().nullish(),
    id: z.string().nullish(),
    displayName: optionalText,
    name: optionalText,
    email: optionalText,
    avatarUrl: accountPicture,
    timezone: optionalText,
    locale: optionalText,
    status: optionalText,
    createdAt: optionalText,
  })
  .transform(({ userId, id, ...account }, context) => {
    const accountId = userId ?? id;
    if (!isId(accountId)) {
      context.addIssue({ code: 'custom', message: 'חסר מזהה משתמש בתשובת השרת' });
      return z.NEVER;
    }
    return { id: accountId, ...account };
  });
export type AccountUser = z.output<typeof accountUser>;

const loginMethodRecord = z.object({
  method: optionalText,
  id: optionalText,
  email: optionalText,
  createdAt: optionalText,
  lastUsedAt: optionalText,
});
export type LoginMethodRecord = z.output<typeof loginMethodRecord>;

const serverSessionInfo = z.object({
  sessionId: optionalText,
  platform: optionalText,
  expiresAt: optionalText,
  createdAt: optionalText,
  lastSeenAt: optionalText,
});
export type ServerSessionInfo = z.output<typeof serverSessionInfo>;

export const authSession = z.object({
  token: z.string().min(1),
  expiresAt: optionalText,
  user: accountUser.nullish().default(null),
});
export type AuthSession = z.output<typeof authSession>;

export const meResult = z.object({
  user: accountUser.nullish().default(null),
  loginMethods: optionalList(loginMethodRecord),
  session: serverSessionInfo.nullish().default(null),
});

/** The devices on which the account is signed in. */
export const deviceSessions = z.object({
  sessions: optionalList(
    z.object({
      id: z.string(),
      device: optionalText,
      deviceName: optionalText,
      platform: optionalText,
      createdAt: optionalText,
      lastSeenAt: optionalText,
      current: optionalFlag,
    }),
  ),
});
export type DeviceSessionRecord = z.output<typeof deviceSessions>['sessions'][number];

export const passwordChange = z.object({ changed: z.boolean().nullish() });
