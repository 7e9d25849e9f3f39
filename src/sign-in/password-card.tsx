import { he } from '@/i18n/he';
import { Button, Card, Stack, Txt } from '@/ui';
import { SignInField } from './sign-in-field';
import { usePasswordSignIn } from './use-password-sign-in';
import type { SignInAttempt } from './use-sign-in-attempt';

export function PasswordCard({ attempt }: { attempt: SignInAttempt }) {
  const { auth } = he;
  const signIn = usePasswordSignIn(attempt);
  const editable = attempt.busy === null;
  return (
    <Card>
      <Stack>
        <Txt variant="h3" weight="bold">
          {auth.passwordTitle}
        </Txt>
        <Txt variant="caption" tone="muted">
          {auth.passwordHint}
        </Txt>
        <SignInField
          value={signIn.email}
          onChangeText={signIn.setEmail}
          editable={editable}
          placeholder={auth.emailPlaceholder}
          label={auth.emailLabel}
          keyboardType="email-address"
          autoComplete="email"
          autoCapitalize="none"
          autoCorrect={false}
        />
        <SignInField
          secureTextEntry
          value={signIn.password}
          onChangeText={signIn.setPassword}
          onSubmitEditing={signIn.submit}
          editable={editable}
          placeholder={auth.passwordPlaceholder}
          label={auth.passwordLabel}
          autoComplete="current-password"
        />
        <Button
          size="lg"
          label={auth.passwordSubmit}
          onPress={signIn.submit}
          loading={attempt.busy === 'password'}
          disabled={!signIn.canSubmit}
        />
      </Stack>
    </Card>
  );
}
