import { KNOWN_AUTH_METHODS } from '@/api/sign-in';
import type { AuthMethods } from '@/api/sign-in-schemas';

export type LoginMethods = Omit<AuthMethods, 'facebookConfig'>;

export function hasAnyMethod(methods: LoginMethods): boolean {
  return KNOWN_AUTH_METHODS.some((method) => methods[method]);
}

/** The application offers fewer ways to sign in than the server knows. */
export function visibleLoginMethods({ google }: LoginMethods): LoginMethods {
  return { google, facebook: false, email: false, password: false };
}
