import { isApiError } from '@/api/api-error';
import type { SignInProvider } from '@/api/sign-in-schemas';
import { useSession } from '@/auth/use-session';
import { he } from '@/i18n/he';
import { signInWithProvider } from './provider-sign-in';
import type { SignInAttempt } from './use-sign-in-attempt';

export function useProviderSignIn({ run }: SignInAttempt) {
  const { signIn } = useSession();
  const { errors } = he.auth;
  const failed = { google: errors.googleFailed, facebook: errors.facebookFailed };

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
