import { getMe, logout } from '@/api/account';
import type { AccountUser, AuthSession } from '@/api/account-schemas';
import { ApiError, isApiError } from '@/api/api-error';
import { onUnauthorized } from '@/api/request';
import { forgetAccount, keepAccount, readKeptAccount } from './kept-account';
import { clearTokenIfMatches, isStoredToken, readToken, saveToken } from './token-store';
import type { SessionContextValue } from './use-session';

/** What must not go on under the next account. */
export type SessionHandover = {
  stopSteps(): Promise<unknown>;
  pauseNight(): Promise<unknown>;
  handOverAlarms(ownerId: string | null): Promise<unknown>;
  handOverReminders(ownerId: string | null): Promise<unknown>;
};

export type SessionState = Omit<SessionContextValue, 'signIn' | 'signOut' | 'refresh'>;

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

/** What is known of an account before the server has confirmed it. */
function provisional(user: AccountUser): Partial<SessionState> {
  return {
    status: 'signedIn',
    user,
    loginMethods: [],
    serverSession: null,
    accountConfirmed: false,
  };
}

/** Nobody is kept from signing in or out because a room could not be tidied up. */
async function quietly(step: () => Promise<unknown>): Promise<void> {
  try {
    await step();
  } catch {
    // The rooms tell of their own troubles.
  }
}

export function createAccountSession(
  handover: SessionHandover,
  show: (change: Partial<SessionState>) => void,
) {
  let open = false;
  let asking: { token: string; answer: Promise<void> } | null = null;

  /** What was learnt with one token decides nothing once another is in use. */
  const isCurrent = (token: string) => open && isStoredToken(token);

  async function stopRecording() {
    await quietly(handover.stopSteps);
    await quietly(handover.pauseNight);
  }

  function handOver(ownerId: string | null) {
    void quietly(() => handover.handOverAlarms(ownerId));
    void quietly(() => handover.handOverReminders(ownerId));
  }

  /** The token is gone already. */
  function leave() {
    if (!open) return;
    void stopRecording();
    handOver(null);
    void forgetAccount();
    show(signedOut);
  }

  async function askServer(token: string) {
    try {
      const { user, loginMethods, session } = await getMe();
      if (!isCurrent(token)) return;
      handOver(user?.id ?? null);
      void (user ? keepAccount(token, user) : forgetAccount());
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
      // A refused token is no longer the stored one: the client has told of it, and we have left.
      if (!isCurrent(token)) return;
      const error = isApiError(cause) ? cause : new ApiError('client');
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
    const token = await readToken();
    const user = token && (await readKeptAccount(token));
    if (user && isCurrent(token)) {
      handOver(user.id);
      show(provisional(user));
    }
    await refresh();
  }

  return {
    /** Returns the way to stop. */
    start() {
      open = true;
      const stopListening = onUnauthorized(leave);
      void begin();
      return () => {
        open = false;
        stopListening();
      };
    },

    async signIn({ token, user }: AuthSession) {
      await stopRecording();
      handOver(user?.id ?? null);
      const tokenPersisted = await saveToken(token);
      if (!isCurrent(token)) return;
      show({ tokenPersisted, accountConfirmed: false });
      if (user) {
        void keepAccount(token, user);
        show(provisional(user));
      }
      await confirmAccount(token);
    },

    async signOut() {
      await stopRecording();
      handOver(null);
      const token = await readToken();
      await quietly(logout);
      // While the server was asked, the token may have run out and someone else have signed in.
      if (token) await clearTokenIfMatches(token, leave);
      else leave();
    },

    refresh,
  };
}
