import { createContext, useContext } from 'react';
import type {
  AccountUser,
  AuthSession,
  LoginMethodRecord,
  ServerSessionInfo,
} from '@/api/account-schemas';
import type { ApiError } from '@/api/api-error';

export type SessionContextValue = {
  status: 'loading' | 'signedOut' | 'signedIn';
  /**
   * Also null while signed in, until the server has returned the account. `refresh` tries again.
   */
  user: AccountUser | null;
  /** Like the one below, not shown on a screen yet. */
  loginMethods: LoginMethodRecord[];
  serverSession: ServerSessionInfo | null;
  /** The last refresh failed for a network reason while signed in. */
  offline: boolean;
  error: ApiError | null;
  /**
   * False if secure storage failed: the session is then lost when the process ends. Not shown on a
   * screen yet.
   */
  tokenPersisted: boolean;
  /** The server has confirmed the account since the start or the last sign-in. */
  accountConfirmed: boolean;
  signIn(session: AuthSession): Promise<void>;
  signOut(): Promise<void>;
  refresh(): Promise<void>;
};

export const SessionContext = createContext<SessionContextValue | null>(null);

export function useSession(): SessionContextValue {
  const session = useContext(SessionContext);
  if (!session) throw new Error('useSession חייב להיות בתוך SessionProvider');
  return session;
}
