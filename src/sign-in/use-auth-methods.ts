import { type ApiError, isApiError } from '@/api/api-error';
import { getAuthMethods } from '@/api/sign-in';
import type { AuthMethods } from '@/api/sign-in-schemas';
import { type AsyncDataState, useAsyncData } from '@/screen/use-async-data';
import { hasAnyMethod, type LoginMethods, visibleLoginMethods } from './login-methods';

export type AuthMethodsState =
  | { kind: 'checking' }
  | { kind: 'failed'; error: ApiError | null }
  | { kind: 'none' }
  | { kind: 'ready'; methods: LoginMethods };

/** Loads the sign-in methods that the server offers. */
export function useAuthMethods() {
  const { reload, ...loaded } = useAsyncData(getAuthMethods, []);
  return { state: stateOf(loaded), check: reload };
}

function stateOf({
  data,
  loading,
  error,
}: Omit<AsyncDataState<AuthMethods>, 'reload'>): AuthMethodsState {
  if (loading && (error || !data)) return { kind: 'checking' };
  if (error || !data) return { kind: 'failed', error: isApiError(error) ? error : null };
  const methods = visibleLoginMethods(data, 'android');
  return hasAnyMethod(methods) ? { kind: 'ready', methods } : { kind: 'none' };
}
