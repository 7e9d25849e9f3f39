import { type PropsWithChildren, useEffect, useState } from 'react';
import { createAccountSession, INITIAL_SESSION } from './account-session';
import type { SessionHandover } from './session-handover';
import { SessionContext } from './use-session';

type SessionProviderProps = PropsWithChildren<{
  /** Read once, when the provider mounts. */
  handover: SessionHandover;
}>;

export function SessionProvider({ handover, children }: SessionProviderProps) {
  const [state, setState] = useState(INITIAL_SESSION);
  const [session] = useState(() =>
    createAccountSession(handover, (change) => setState((state) => ({ ...state, ...change }))),
  );
  useEffect(() => session.start(), [session]);

  const { signIn, signOut, refresh } = session;
  return <SessionContext value={{ ...state, signIn, signOut, refresh }}>{children}</SessionContext>;
}
