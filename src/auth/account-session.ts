import { getMe, logout } from '@/api/account';
import type { AuthSession } from '@/api/account-schemas';
import { ApiError, toApiError } from '@/api/api-error';
import { onReconnection } from '@/api/connection';
import { accountOf, forgetAccount, keepAccount, readKeptAccount } from '@/api/kept-account';
import { onUnauthorized } from '@/api/request';
import { clearTokenIfMatches, isStoredToken, readToken, saveToken } from '@/api/token-store';
import { createHandover, type SessionHandover } from './session-handover';
import type { SessionContextValue } from './use-session';

type SessionState = Omit<SessionContextValue, 'signIn' | 'signOut' | 'refresh'>;

const signedOut: SessionState = {
  status: 'signedOut',
  user: null,
  loginMethods: [],
  serverSession: null,
  offline: false,
  error: null,
  tokenPersisted: true,
  accountConfirmed: false,
};

export const beforeStart: SessionState = { ...signedOut, status: 'loading' };

export function createAccountSession(
  steps: SessionHandover,
  show: (change: Partial<SessionState>) => void,
) {
  const handover = createHandover(steps);
  let open = false;
  let asking: { token: string; answer: Promise<void> } | null = null;

  /** What was learnt with one token decides nothing once another is in use. */
  const isCurrent = (token: string) => open && isStoredToken(token);

  /**
   * The token is gone already. If the server ended the sign-in, its owner may be asleep: what wakes
   * and reminds them goes on until somebody signs in or out.
   */
  function leave() {
    if (!open) return;
    void forgetAccount();
    show(signedOut);
  }

  function leaveForGood() {
    if (!open) return;
    void handover.stop();
    void handover.handOver(null);
    leave();
  }

  async function askServer(token: string) {
    try {
      const { user, loginMethods, session } = await getMe();
      if (!isCurrent(token)) return;
      // Whoever is known stays: an answer without a name says nothing of whose record this is.
      if (!user) throw new ApiError('invalidResponse');
      const known = accountOf(token);
      if (known && known.id !== user.id) void handover.stop();
      void handover.handOver(user.id);
      void keepAccount(token, user);
      show({
        status: 'signedIn',
        user,
        loginMethods,
        serverSession: session,
        offline: false,
        error: null,
        accountConfirmed: true,
      });
    } catch (cause) {
      // A refused token is no longer the stored one: the client has reported it, and we have left.
      if (!isCurrent(token)) return;
      const error = toApiError(cause);
      show({ status: 'signedIn', error, offline: error.isNetworkIssue });
    }
  }

  /** One question at a time for each token. */
  function confirmAccount(token: string): Promise<void> {
    if (asking?.token === token) return asking.answer;
    const answer = askServer(token).finally(() => {
      if (asking?.answer === answer) asking = null;
    });
    asking = { token, answer };
    return answer;
  }

  async function refresh() {
    const token = await readToken();
    if (token) await confirmAccount(token);
    else leave();
  }

  async function begin() {
    const reading = readToken();
    const user = await readKeptAccount(reading);
    const token = await reading;
    if (token && user && isCurrent(token)) {
      void handover.handOver(user.id);
      show({ status: 'signedIn', user });
    }
    await refresh();
  }

  return {
    /** Returns the way to stop. */
    start() {
      open = true;
      const stopListening = onUnauthorized(leave);
      const stopWaiting = onReconnection(() => void refresh());
      void begin();
      return () => {
        open = false;
        stopListening();
        stopWaiting();
      };
    },

    async signIn({ token, user }: AuthSession) {
      await handover.stop();
      void handover.handOver(user?.id ?? null);
      const saved = saveToken(token);
      if (user) void keepAccount(token, user);
      const tokenPersisted = await saved;
      if (!isCurrent(token)) return;
      // Nothing of an account before stays, not even while the server is asked who this is.
      const provisional: Partial<SessionState> = user ? { status: 'signedIn', user } : {};
      show({ ...signedOut, tokenPersisted, ...provisional });
      await confirmAccount(token);
    },

    /** Ends here first, with or without a network; then on the server. */
    async signOut() {
      const token = await readToken();
      if (!token) return leaveForGood();
      const cleared = clearTokenIfMatches(token, leaveForGood);
      logout(token).catch(() => undefined);
      await cleared;
    },

    refresh,
  };
}
