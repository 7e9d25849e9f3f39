import { useSession } from '@/auth/use-session';
import { useApp } from '@/shell/use-app';

/** The signed-in person, once it is their own record that is shown; otherwise null. */
export function useAccountReadyOwner(): string | null {
  const { ready, session, profile } = useApp();
  const { status, user } = useSession();
  const { ownerId } = session;
  const isTheirs = profile?.ownerId === ownerId && user?.id === ownerId;
  return ready && status === 'signedIn' && isTheirs ? ownerId || null : null;
}
