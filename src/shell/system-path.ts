import { codeFromInviteLink, groupInviteRoute } from '@/groups/invite-links';

type IncomingAddress = {
  path: string;
  /** Whether this address started the application. */
  initial: boolean;
};

const SIGN_IN_OUTCOMES = ['complete', 'cancelled', 'failed'];

function isReturnFromSignIn(text: string): boolean {
  const address = URL.parse(text);
  if (address?.protocol !== 'ovra:' || address.host !== 'auth' || address.pathname !== '/google') {
    return false;
  }
  const [status, ...others] = [...address.searchParams];
  return others.length === 0 && status?.[0] === 'status' && SIGN_IN_OUTCOMES.includes(status[1]);
}

/** The route for an address with which the system opens the application; null opens none. */
export function redirectSystemPath({ path, initial }: IncomingAddress): string | null {
  const code = codeFromInviteLink(path);
  if (code) return groupInviteRoute(code);
  // A sign-in that is still running receives its return by itself.
  if (isReturnFromSignIn(path)) return initial ? '/(auth)/login' : null;
  return path;
}
