import { useState } from 'react';
import { useAction } from '@/screen/use-action';

export type SignInAction = 'google' | 'facebook' | 'password' | 'sendCode' | 'verify';

type SignInNotice = { tone: 'danger' | 'success'; title: string; body?: string };

/** Shared by all sign-in methods: runs one attempt at a time, and keeps the notice to show. */
export function useSignInAttempt() {
  const [notice, setNotice] = useState<SignInNotice | null>(null);
  const { run, running } = useAction(
    async (
      _action: SignInAction,
      attempt: () => Promise<void>,
      messageFor: (cause: unknown) => string,
    ) => {
      setNotice(null);
      try {
        await attempt();
      } catch (cause) {
        setNotice({ tone: 'danger', title: messageFor(cause) });
      }
    },
  );
  return { busy: running?.[0] ?? null, notice, setNotice, run };
}

export type SignInAttempt = ReturnType<typeof useSignInAttempt>;
