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
  /** Null while signed in: nobody here knows yet whose account it is. `refresh` asks again. */
  user: AccountUser | null;
  loginMethods: LoginMethodRecord[];
  serverSession: ServerSessionInfo | null;
  /** The last refresh failed for a network reason while signed in. */
  offline: boolean;
  error: ApiError | null;
  /** False when secure storage refused the token: it then lives only as long as the process. */
  tokenPersisted: boolean;
  /** The server has answered for this account since start-up or since the last sign-in. */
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
