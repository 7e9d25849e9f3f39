import { useRef, useState } from 'react';

export type SignInAction = 'google' | 'facebook' | 'password' | 'sendCode' | 'verify';

export type SignInNotice = { tone: 'danger' | 'success'; title: string; body?: string };

/** One attempt at a time, whichever way was chosen, and one place where its outcome is told. */
export function useSignInAttempt() {
  const running = useRef(false);
  const [busy, setBusy] = useState<SignInAction | null>(null);
  const [notice, tell] = useState<SignInNotice | null>(null);

  async function run(
    action: SignInAction,
    attempt: () => Promise<void>,
    messageFor: (cause: unknown) => string,
  ) {
    if (running.current) return;
    running.current = true;
    setBusy(action);
    tell(null);
    try {
      await attempt();
    } catch (cause) {
      tell({ tone: 'danger', title: messageFor(cause) });
    } finally {
      running.current = false;
      setBusy(null);
    }
  }

  return { busy, notice, tell, run };
}

export type SignInAttempt = ReturnType<typeof useSignInAttempt>;
