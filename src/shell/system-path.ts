import { codeFromInviteLink, groupInviteRoute } from '@/groups/invite-links';
import { googleNativeReturnStatus } from '@/sign-in/return-address';

type IncomingAddress = {
  path: string;
  /** Whether this address started the application. */
  initial: boolean;
};

/** The route for an address with which the system opens the application; null opens none. */
export function redirectSystemPath({ path, initial }: IncomingAddress): string | null {
  const code = codeFromInviteLink(path);
  if (code) return groupInviteRoute(code);
  // A sign-in that is still running receives its return by itself.
  if (googleNativeReturnStatus(path)) return initial ? '/(auth)/login' : null;
  return path;
}
