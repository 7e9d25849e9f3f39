import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { Card, LockIcon, PageIntro, StateView, useTheme } from '@/ui';
import { SignInPage } from './sign-in-page';
import { useLoginLink } from './use-login-link';

/** Target of sign-in links. No link opens it on the phone yet, so `code` is empty there. */
export function EnterScreen({ code = '' }: { code?: string }) {
  const { auth, uiAccount } = he;
  const { colors } = useTheme();
  const router = useRouter();
  const state = useLoginLink(code);
  const problems = {
    missing: { title: auth.linkMissingTitle, body: auth.linkMissingBody },
    failed: { title: auth.linkFailedTitle, body: auth.linkFailedBody },
  };

  return (
    <SignInPage>
      <PageIntro
        title={auth.title}
        eyebrow={uiAccount.accountEyebrow}
        icon={<LockIcon size={24} color={colors.action} />}
      />
      {state === 'working' ? (
        <Card>
          <StateView state="loading" title={auth.linkEnteringTitle} body={auth.linkEnteringBody} />
        </Card>
      ) : (
        <StateView
          state="error"
          {...problems[state]}
          actionLabel={auth.linkBackToLogin}
          // Not "/", which the router ignores while signed out.
          onAction={() => router.replace('/login')}
        />
      )}
    </SignInPage>
  );
}
