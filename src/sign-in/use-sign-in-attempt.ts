import { useState } from 'react';
import { useAction } from '@/screen/use-action';

export type SignInAction = 'google' | 'facebook' | 'password' | 'sendCode' | 'verify';

type SignInNotice = { tone: 'danger' | 'success'; title: string; body?: string };

/** One attempt at a time, whichever way was chosen, and one place that shows its outcome. */
export function useSignInAttempt() {
  const [notice, tell] = useState<SignInNotice | null>(null);
  const { run, running } = useAction(
    async (
      _action: SignInAction,
      attempt: () => Promise<void>,
      messageFor: (cause: unknown) => string,
    ) => {
      tell(null);
      try {
        await attempt();
      } catch (cause) {
        tell({ tone: 'danger', title: messageFor(cause) });
      }
    },
  );
  return { busy: running?.[0] ?? null, notice, tell, run };
}

export type SignInAttempt = ReturnType<typeof useSignInAttempt>;
