import { useState } from 'react';
import { isApiError } from '@/api/api-error';
import { loginWithPassword } from '@/api/sign-in';
import { useSession } from '@/auth/use-session';
import { he } from '@/i18n/he';
import { currentDevice } from './current-device';
import type { SignInAttempt } from './use-sign-in-attempt';

export function usePasswordSignIn({ busy, run }: SignInAttempt) {
  const { signIn } = useSession();
  const { passwordWrong } = he.auth;
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');

  const submit = () =>
    run(
      'password',
      async () => signIn(await loginWithPassword({ email, password, device: currentDevice() })),
      (cause) => (isApiError(cause) ? cause.message : passwordWrong),
    );

  const canSubmit = busy === null && email.trim() !== '' && password !== '';
  return { email, setEmail, password, setPassword, canSubmit, submit };
}
