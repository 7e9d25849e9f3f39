import { useEffect, useState } from 'react';
import { requestEmailCode, verifyEmailCode } from '@/api/sign-in';
import { useSession } from '@/auth/use-session';
import { he } from '@/i18n/he';
import { currentDevice } from './current-device';
import {
  classifyCodeError,
  isCompleteCode,
  isValidEmail,
  messageForCodeError,
  messageForRequestError,
  normalizeCode,
  normalizeEmail,
  resendDelaySeconds,
} from './email-code';
import type { SignInAttempt } from './use-sign-in-attempt';

export function useEmailCodeSignIn({ busy, run, setNotice }: SignInAttempt) {
  const { signIn } = useSession();
  const { auth } = he;
  const [step, setStep] = useState<'email' | 'code'>('email');
  const [email, setEmail] = useState('');
  const [code, setCode] = useState('');
  const [secondsToResend, setSecondsToResend] = useState(0);

  useEffect(() => {
    if (secondsToResend === 0) return;
    const timer = setTimeout(() => setSecondsToResend(secondsToResend - 1), 1000);
    return () => clearTimeout(timer);
  }, [secondsToResend]);

  const showError = (title: string) => setNotice({ tone: 'danger', title });

  async function requestCode() {
    if (busy) return;
    const address = normalizeEmail(email);
    if (!isValidEmail(address)) {
      showError(address === '' ? auth.errors.emailRequired : auth.errors.invalidEmail);
      return;
    }
    await run(
      'sendCode',
      async () => {
        const ticket = await requestEmailCode({ email: address });
        setEmail(address);
        setCode('');
        setStep('code');
        setSecondsToResend(resendDelaySeconds(ticket.resendAfterSeconds));
        setNotice({
          tone: 'success',
          title: step === 'code' ? auth.codeResent : auth.codeSentTitle,
          body: auth.codeSentBody,
        });
      },
      messageForRequestError,
    );
  }

  async function verifyCode() {
    if (busy) return;
    if (!isCompleteCode(code)) {
      showError(auth.errors.codeWrong);
      return;
    }
    await run(
      'verify',
      async () => {
        try {
          const device = currentDevice();
          await signIn(await verifyEmailCode({ email: normalizeEmail(email), code, device }));
        } catch (cause) {
          if (classifyCodeError(cause) === 'expiredCode') {
            setSecondsToResend(0);
            setCode('');
          }
          throw cause;
        }
      },
      messageForCodeError,
    );
  }

  function changeEmail() {
    setStep('email');
    setCode('');
    setSecondsToResend(0);
    setNotice(null);
  }

  return {
    step,
    email,
    setEmail,
    code,
    setCode: (text: string) => setCode(normalizeCode(text)),
    secondsToResend,
    requestCode,
    verifyCode,
    changeEmail,
  };
}

export type EmailCodeSignIn = ReturnType<typeof useEmailCodeSignIn>;
