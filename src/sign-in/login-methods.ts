import { KNOWN_AUTH_METHODS } from '@/api/sign-in';
import type { AuthMethods, DeviceDescriptor } from '@/api/sign-in-schemas';

export type LoginMethods = Omit<AuthMethods, 'facebookConfig'>;

export function hasAnyMethod(methods: LoginMethods | null): boolean {
  return methods !== null && KNOWN_AUTH_METHODS.some((method) => methods[method]);
}

/** The phone offers only Google, whatever else the server supports. */
export function visibleLoginMethods(
  methods: LoginMethods | null,
  platform: DeviceDescriptor['platform'],
): LoginMethods {
  const google = platform !== 'web' && methods?.google === true;
  return { google, facebook: false, email: false, password: false };
}
