import type { z } from 'zod';
import { authSession } from './account-schemas';
import { AUTH_TIMEOUT_MS, type CallOptions, request } from './request';
import {
  type AuthMethods,
  type AuthMethodsAnswer,
  authMethodsAnswer,
  type DeviceDescriptor,
  emailCodeTicket,
  facebookStart,
  facebookWebStart,
  googleStart,
} from './sign-in-schemas';

export const KNOWN_AUTH_METHODS = ['facebook', 'google', 'email', 'password'] as const;

export function toAvailableMethods(methods: AuthMethodsAnswer['methods']): AuthMethods {
  const available = { facebook: false, google: false, email: false, password: false };
  for (const entry of methods) {
    const method = typeof entry === 'string' ? { id: entry } : entry;
    const name = (method.provider ?? method.id ?? method.method)?.trim().toLowerCase();
    const known = KNOWN_AUTH_METHODS.find((candidate) => candidate === name);
    if (known && (method.enabled ?? method.available ?? true)) available[known] = true;
  }
  return available;
}

/** Sign-in calls never send the stored token. */
function post<Schema extends z.ZodType>(
  path: string,
  schema: Schema,
  body: unknown,
  options?: CallOptions,
) {
  return request(path, { ...options, schema, method: 'POST', body, auth: false });
}

function startSession(path: string, body: unknown, options?: CallOptions) {
  return post(path, authSession, body, { timeoutMs: AUTH_TIMEOUT_MS, ...options });
}

export async function getAuthMethods(options?: CallOptions): Promise<AuthMethods> {
  const answer = await request('/auth/methods', {
    ...options,
    schema: authMethodsAnswer,
    auth: false,
  });
  const methods = toAvailableMethods(answer.methods);
  return answer.facebook ? { ...methods, facebookConfig: answer.facebook } : methods;
}

export function startGoogleNative() {
  return post('/auth/google/native/start', googleStart, {});
}

export function finishGoogleNative(proof: string, device: DeviceDescriptor) {
  return startSession('/auth/google/native/finish', { proof, device });
}

export function startFacebookNative() {
  return post('/auth/facebook/native/start', facebookStart, {});
}

export function finishFacebookNative(proof: string, device: DeviceDescriptor) {
  return startSession('/auth/facebook/native/finish', { proof, device });
}

/** Like the two below, not used by a screen yet. */
export function startFacebookWeb() {
  return post('/auth/facebook/web/start', facebookWebStart, {});
}

export function finishFacebookWeb(device: DeviceDescriptor) {
  return startSession('/auth/facebook/web/finish', { device });
}

export function signInWithFacebook(
  { accessToken, device }: { accessToken: string; device: DeviceDescriptor },
  options?: CallOptions,
) {
  return startSession('/auth/facebook', { accessToken, device }, options);
}

export function requestEmailCode({ email }: { email: string }, options?: CallOptions) {
  return post(
    '/auth/email/request',
    emailCodeTicket,
    { email: email.trim() },
    {
      timeoutMs: AUTH_TIMEOUT_MS,
      ...options,
    },
  );
}

export function verifyEmailCode(
  { email, code, device }: { email: string; code: string; device: DeviceDescriptor },
  options?: CallOptions,
) {
  const body = { email: email.trim(), code: code.trim(), device };
  return startSession('/auth/email/verify', body, options);
}

export function loginWithPassword(
  { email, password, device }: { email: string; password: string; device: DeviceDescriptor },
  options?: CallOptions,
) {
  return startSession('/auth/password/login', { email: email.trim(), password, device }, options);
}

export function redeemLoginLink(
  { code, device }: { code: string; device: DeviceDescriptor },
  options?: CallOptions,
) {
  return startSession('/auth/link/redeem', { code: code.trim(), device }, options);
}
