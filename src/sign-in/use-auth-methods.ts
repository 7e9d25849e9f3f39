import { useCallback, useEffect, useState } from 'react';
import { type ApiError, isApiError } from '@/api/api-error';
import { getAuthMethods } from '@/api/sign-in';
import { hasAnyMethod, type LoginMethods, visibleLoginMethods } from './login-methods';

export type AuthMethodsState =
  | { kind: 'checking' }
  | { kind: 'failed'; error: ApiError | null }
  | { kind: 'none' }
  | { kind: 'ready'; methods: LoginMethods };

/** Asks the server how people can sign in now. */
export function useAuthMethods() {
  const [state, setState] = useState<AuthMethodsState>({ kind: 'checking' });

  const check = useCallback(async () => {
    setState((known) => (known.kind === 'failed' ? { kind: 'checking' } : known));
    try {
      const methods = visibleLoginMethods(await getAuthMethods(), 'android');
      setState(hasAnyMethod(methods) ? { kind: 'ready', methods } : { kind: 'none' });
    } catch (cause) {
      setState({ kind: 'failed', error: isApiError(cause) ? cause : null });
    }
  }, []);

  useEffect(() => void check(), [check]);

  return { state, check };
}
