import { getMe, logout } from '@/api/account';
import {
  accountForToken,
  cacheAccount,
  clearCachedAccount,
  readCachedAccount,
} from '@/api/account-cache';
import type { AuthSession } from '@/api/account-schemas';
import { ApiError, toApiError } from '@/api/api-error';
import { onReconnect } from '@/api/connection';
import { onUnauthorized } from '@/api/request';
import { clearTokenIfMatches, isCurrentToken, readToken, saveToken } from '@/api/token-store';
import { logFailure } from '@/platform/log-failure';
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

export const INITIAL_SESSION: SessionState = { ...signedOut, status: 'loading' };

/** Signs in and out. `update` receives every change of the session's state. */
export function createAccountSession(
  steps: SessionHandover,
  update: (change: Partial<SessionState>) => void,
) {
  const handover = createHandover(steps);
  let isActive = false;
  let pending: { token: string; done: Promise<void> } | null = null;

  /** False once another token is in use: a response to the old one must not change the state. */
  const isCurrent = (token: string) => isActive && isCurrentToken(token);

  /**
   * Shows the signed-out state after the token was cleared. Alarms and reminders stay, since the
   * server may have ended the session while the user is asleep.
   */
  function showSignedOut() {
    if (!isActive) return;
    void handover.forget();
    void clearCachedAccount();
    update(signedOut);
  }

  async function loadAccount(token: string) {
    try {
      const { user, loginMethods, session } = await getMe();
      if (!isCurrent(token)) return;
      // A response without an account must not replace the known one.
      if (!user) throw new ApiError('invalidResponse');
      const previous = accountForToken(token);
      if (previous && previous.id !== user.id) void handover.stop();
      void handover.handOver(user.id);
      void cacheAccount(token, user);
      update({
        status: 'signedIn',
        user,
        loginMethods,
        serverSession: session,
        offline: false,
        error: null,
        accountConfirmed: true,
      });
    } catch (cause) {
      // Also after a refused token, which `onUnauthorized` has handled already.
      if (!isCurrent(token)) return;
      const error = toApiError(cause);
      update({ status: 'signedIn', error, offline: error.isNetworkIssue });
    }
  }

  /** Calls for the same token share one request. */
  function confirmAccount(token: string): Promise<void> {
    if (pending?.token === token) return pending.done;
    const done = loadAccount(token).finally(() => {
      if (pending?.done === done) pending = null;
    });
    pending = { token, done };
    return done;
  }

  async function refresh() {
    const token = await readToken();
    if (token) await confirmAccount(token);
    else showSignedOut();
  }

  async function restore() {
    const reading = readToken();
    const user = await readCachedAccount(reading);
    const token = await reading;
    if (token && user && isCurrent(token)) {
      void handover.handOver(user.id);
      update({ status: 'signedIn', user });
    }
    await refresh();
  }

  return {
    /** Restores the stored session. Returns a function that stops all updates. */
    start() {
      isActive = true;
      const removeListeners = [onUnauthorized(showSignedOut), onReconnect(() => void refresh())];
      void restore();
      return () => {
        isActive = false;
        for (const remove of removeListeners) remove();
      };
    },

    async signIn({ token, user }: AuthSession) {
      await handover.stop();
      void handover.handOver(user?.id ?? null);
      const saved = saveToken(token);
      if (user) void cacheAccount(token, user);
      const tokenPersisted = await saved;
      if (!isCurrent(token)) return;
      // Clears the state of the previous account before the server confirms the new one.
      const provisional: Partial<SessionState> = user ? { status: 'signedIn', user } : {};
      update({ ...signedOut, tokenPersisted, ...provisional });
      await confirmAccount(token);
    },

    /** Signs out on this phone first, so that it works without a network, then on the server. */
    async signOut() {
      // Alarms and reminders end before the token: without one, the next start leaves them alone.
      await handover.stop();
      await handover.handOver(null);
      const token = await readToken();
      if (!token) return showSignedOut();
      const cleared = clearTokenIfMatches(token, showSignedOut);
      // Again, since the server may have confirmed the account meanwhile.
      void handover.handOver(null);
      logout(token).catch(logFailure('signing out on the server'));
      await cleared;
    },

    refresh,
  };
}
