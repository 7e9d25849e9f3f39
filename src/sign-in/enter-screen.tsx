import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { Card, LockIcon, PageIntro, StateView, useTheme } from '@/ui';
import { SignInPage } from './sign-in-page';
import { useLoginLink } from './use-login-link';

/** Where a sign-in link leads. On the phone no link brings a code yet. */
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
          // The router ignores "/", which is closed until somebody signs in.
          onAction={() => router.replace('/login')}
        />
      )}
    </SignInPage>
  );
}
