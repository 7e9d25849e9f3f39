import { he } from '@/i18n/he';
import { Banner, Button, LockIcon, Row, Stack, space, Txt, useTheme } from '@/ui';
import { EmailCard } from './email-card';
import type { LoginMethods } from './login-methods';
import { PasswordCard } from './password-card';
import { useProviderSignIn } from './use-provider-sign-in';
import { useSignInAttempt } from './use-sign-in-attempt';

export function SignInActions({ methods }: { methods: LoginMethods }) {
  const { auth } = he;
  const { colors } = useTheme();
  const attempt = useSignInAttempt();
  const signInWith = useProviderSignIn(attempt, methods);
  const { busy, notice } = attempt;
  return (
    <Stack gap={space.lg}>
      {notice ? <Banner isLive {...notice} /> : null}
      {methods.password ? <PasswordCard attempt={attempt} /> : null}
      {methods.google ? (
        <Button
          size="lg"
          label={auth.continueWithGoogle}
          accessibilityHint={auth.a11y.googleHint}
          onPress={() => signInWith('google')}
          loading={busy === 'google'}
          disabled={busy !== null}
        />
      ) : null}
      {methods.facebook ? (
        <Button
          size="lg"
          label={auth.continueWithFacebook}
          accessibilityHint={auth.a11y.facebookHint}
          onPress={() => signInWith('facebook')}
          loading={busy === 'facebook'}
          disabled={busy !== null}
        />
      ) : null}
      {methods.facebook && methods.email ? (
        <Txt variant="caption" tone="muted" align="center">
          {auth.or}
        </Txt>
      ) : null}
      {methods.email ? <EmailCard attempt={attempt} /> : null}
      <Row align="flex-start">
        <LockIcon color={colors.textMuted} />
        <Txt variant="caption" tone="muted" style={{ flex: 1 }}>
          {auth.subtitle}
        </Txt>
      </Row>
    </Stack>
  );
}
