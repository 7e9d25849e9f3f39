import { z } from 'zod';
import {
  type DeviceSessionRecord,
  deviceSessions,
  meResult,
  passwordChange,
} from './account-schemas';
import { ApiError } from './api-error';
import { type CallOptions, emitUnauthorized, type OwnedCallOptions, request } from './request';
import { clearTokenIfMatches, readToken } from './token-store';

export function getMe(options?: CallOptions) {
  return request('/me', { ...options, schema: meResult });
}

/** Not used by a screen yet. */
export async function getMySessions(options?: CallOptions): Promise<DeviceSessionRecord[]> {
  const { sessions } = await request('/me/sessions', { ...options, schema: deviceSessions });
  return sessions;
}

/** Ends the session of this token, which need not be the stored one any more. */
export async function logout(token: string, options?: CallOptions): Promise<void> {
  await request('/auth/logout', { ...options, schema: z.unknown(), method: 'POST', token });
}

/** Not used by a screen yet. */
export async function changePassword(
  passwords: { currentPassword: string; newPassword: string },
  options: OwnedCallOptions,
): Promise<void> {
  const { currentPassword, newPassword } = passwords;
  await request('/me/password', {
    ...options,
    schema: passwordChange,
    method: 'POST',
    body: { currentPassword, newPassword },
  });
}

/** Deleting all that an account shares takes the server longer than other calls. */
const DELETION_TIMEOUT_MS = 60_000;

/**
 * Deletes the account on the server. The phone stays signed in until the caller has deleted the
 * local record and calls `finishSession`.
 */
export async function deleteMyAccount(
  ownerId: string,
  beforeDispatch: () => boolean,
  options?: CallOptions,
): Promise<{ finishSession(): Promise<void> }> {
  if (!ownerId || !beforeDispatch()) throw new ApiError('cancelled');
  const token = await readToken();
  if (!beforeDispatch()) throw new ApiError('cancelled');
  if (!token) throw new ApiError('unauthorized');
  await request('/account', {
    timeoutMs: DELETION_TIMEOUT_MS,
    ...options,
    schema: z.null(),
    method: 'DELETE',
    body: { confirmation: 'delete-account' },
    expectedOwnerId: ownerId,
    expectedToken: token,
    beforeDispatch,
    expectedStatus: 204,
  });
  return {
    async finishSession() {
      await clearTokenIfMatches(token, emitUnauthorized);
    },
  };
}
