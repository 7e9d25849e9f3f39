import type { SessionContextValue } from '@/auth/use-session';
import { DEMO_OWNER_ID } from '@/store/demo';

type Owner =
  | { kind: 'loading' }
  /** Signed in, but the server has not told yet which account it is. */
  | { kind: 'unknown' }
  | { kind: 'known'; ownerId: string; isDemo: boolean };

/** The owner whose record the screens show: while signed out, that of the example owner. */
export function ownerOfSession({
  status,
  user,
}: Pick<SessionContextValue, 'status' | 'user'>): Owner {
  if (status === 'loading') return { kind: 'loading' };
  if (status === 'signedOut') return { kind: 'known', ownerId: DEMO_OWNER_ID, isDemo: true };
  return user ? { kind: 'known', ownerId: user.id, isDemo: false } : { kind: 'unknown' };
}
