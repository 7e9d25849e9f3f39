import { KNOWN_AUTH_METHODS } from '@/api/sign-in';
import type { AuthMethods } from '@/api/sign-in-schemas';

export function hasAnyMethod(methods: AuthMethods): boolean {
  return KNOWN_AUTH_METHODS.some((method) => methods[method]);
}

/** On the phone people sign in with Google alone, whatever else the server offers. */
export function visibleLoginMethods({ google }: AuthMethods): AuthMethods {
  return { google, facebook: false, email: false, password: false };
}
