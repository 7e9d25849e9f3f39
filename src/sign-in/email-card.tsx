import { View } from 'react-native';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { Button, Card, hitTarget, Stack, Txt } from '@/ui';
import { CODE_LENGTH } from './email-code';
import { SignInField } from './sign-in-field';
import { type EmailCodeSignIn, useEmailCodeSignIn } from './use-email-code-sign-in';
import type { SignInAction, SignInAttempt } from './use-sign-in-attempt';

type StepProps = { signIn: EmailCodeSignIn; busy: SignInAction | null };

function EmailStep({ signIn, busy }: StepProps) {
  const { auth } = he;
  return (
    <Stack>
      <Txt variant="h3" weight="bold">
        {auth.emailStepTitle}
      </Txt>
      <Txt variant="caption" tone="muted">
        {auth.emailStepBody}
      </Txt>
      <SignInField
        value={signIn.email}
        onChangeText={signIn.setEmail}
        onSubmitEditing={signIn.requestCode}
        editable={busy === null}
        placeholder={auth.emailPlaceholder}
        label={auth.a11y.emailField}
        accessibilityHint={auth.a11y.emailHint}
        keyboardType="email-address"
        textContentType="emailAddress"
        autoComplete="email"
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="send"
      />
      <Button
        label={auth.sendCode}
        onPress={signIn.requestCode}
        loading={busy === 'sendCode'}
        disabled={busy !== null}
      />
    </Stack>
  );
}

function CodeStep({ signIn, busy }: StepProps) {
  const { auth } = he;
  return (
    <Stack>
      <Txt variant="h3" weight="bold">
        {auth.codeStepTitle}
      </Txt>
      <Txt variant="caption" tone="muted">
        {`${auth.codeStepBody} ${signIn.email}`}
      </Txt>
      <SignInField
        autoFocus
        centered
        value={signIn.code}
        onChangeText={signIn.setCode}
        onSubmitEditing={signIn.verifyCode}
        editable={busy === null}
        placeholder={auth.codePlaceholder}
        label={auth.a11y.codeField}
        accessibilityHint={auth.a11y.codeHint}
        keyboardType="number-pad"
        textContentType="oneTimeCode"
        autoComplete="sms-otp"
        returnKeyType="done"
      />
      <Button
        label={auth.verify}
        onPress={signIn.verifyCode}
        loading={busy === 'verify'}
        disabled={busy !== null || signIn.code.length < CODE_LENGTH}
      />
      {signIn.secondsToResend === 0 ? (
        <Button
          variant="ghost"
          label={auth.resendCode}
          onPress={signIn.requestCode}
          loading={busy === 'sendCode'}
          disabled={busy !== null}
        />
      ) : (
        <View style={{ minHeight: hitTarget, justifyContent: 'center' }}>
          <Txt variant="caption" tone="muted" align="center">
            {`${auth.resendIn} ${counted(signIn.secondsToResend, 'seconds')}`}
          </Txt>
        </View>
      )}
      <Button
        variant="ghost"
        label={auth.changeEmail}
        onPress={signIn.changeEmail}
        disabled={busy !== null}
      />
    </Stack>
  );
}

export function EmailCard({ attempt }: { attempt: SignInAttempt }) {
  const signIn = useEmailCodeSignIn(attempt);
  const Step = signIn.step === 'email' ? EmailStep : CodeStep;
  return (
    <Card>
      <Step signIn={signIn} busy={attempt.busy} />
    </Card>
  );
}
