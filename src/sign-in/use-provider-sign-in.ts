import { isApiError } from '@/api/api-error';
import type { SignInProvider } from '@/api/sign-in-schemas';
import { useSession } from '@/auth/use-session';
import { he } from '@/i18n/he';
import type { LoginMethods } from './login-methods';
import { signInWithProvider } from './provider-sign-in';
import type { SignInAttempt } from './use-sign-in-attempt';

/** Signs in with Google or Facebook. Errors mention the code by e-mail only if it is available. */
export function useProviderSignIn({ run }: SignInAttempt, methods: LoginMethods) {
  const { signIn } = useSession();
  const { errors, providerFailed } = he.auth;
  const failed = methods.email
    ? { google: errors.googleFailed, facebook: errors.facebookFailed }
    : providerFailed;

  return (provider: SignInProvider) =>
    run(
      provider,
      async () => {
        const session = await signInWithProvider(provider);
        if (session) await signIn(session);
      },
      (cause) => (isApiError(cause) ? cause.message : failed[provider]),
    );
}
