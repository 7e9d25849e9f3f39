import { useRouter } from 'expo-router';
import { useApp } from '@/shell/use-app';
import { Card, LockIcon, PageIntro, Screen, StateView, useTheme } from '@/ui';
import { useLoginLink } from './use-login-link';

/** Where a sign-in link leads. On the phone no link brings a code yet. */
export function EnterScreen({ code = '' }: { code?: string }) {
  const { auth, uiAccount } = useApp().strings;
  const { colors } = useTheme();
  const router = useRouter();
  const state = useLoginLink(code);
  const back = { actionLabel: auth.linkBackToLogin, onAction: () => router.replace('/') };

  return (
    <Screen maxWidth={640}>
      <PageIntro
        title={auth.title}
        eyebrow={uiAccount.accountEyebrow}
        icon={<LockIcon size={24} color={colors.action} />}
      />
      <Card>
        {state === 'working' ? (
          <StateView state="loading" title={auth.linkEnteringTitle} body={auth.linkEnteringBody} />
        ) : null}
        {state === 'missing' ? (
          <StateView
            state="error"
            title={auth.linkMissingTitle}
            body={auth.linkMissingBody}
            {...back}
          />
        ) : null}
        {state === 'failed' ? (
          <StateView
            state="error"
            title={auth.linkFailedTitle}
            body={auth.linkFailedBody}
            {...back}
          />
        ) : null}
      </Card>
    </Screen>
  );
}
