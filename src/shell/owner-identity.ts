import type { SessionContextValue } from '@/auth/use-session';
import { DEMO_OWNER_ID } from '@/store/demo';

type Owner =
  | { kind: 'loading' }
  /** Somebody is signed in, and the server has not answered yet who. */
  | { kind: 'unknown' }
  | { kind: 'known'; ownerId: string; isDemo: boolean };

/** Without an account, the screens belong to an example owner. */
export function ownerOf({ status, user }: Pick<SessionContextValue, 'status' | 'user'>): Owner {
  if (status === 'loading') return { kind: 'loading' };
  if (status === 'signedOut') return { kind: 'known', ownerId: DEMO_OWNER_ID, isDemo: true };
  return user ? { kind: 'known', ownerId: user.id, isDemo: false } : { kind: 'unknown' };
}
