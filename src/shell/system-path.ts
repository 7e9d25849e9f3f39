import { codeFromInviteLink, groupInviteRoute } from '@/groups/invite-links';
import { googleNativeReturnStatus } from '@/sign-in/return-address';

type IncomingAddress = {
  path: string;
  /** Whether this address started the application. */
  initial: boolean;
};

/** Maps a deep link to a route; null means that no screen is opened. Called by the router. */
export function redirectSystemPath({ path, initial }: IncomingAddress): string | null {
  const code = codeFromInviteLink(path);
  if (code) return groupInviteRoute(code);
  // While the application runs, the pending sign-in handles this address itself.
  if (googleNativeReturnStatus(path)) return initial ? '/(auth)/login' : null;
  return path;
}
