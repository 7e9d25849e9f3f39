import { type PropsWithChildren, useEffect, useState } from 'react';
import { beforeStart, createAccountSession } from './account-session';
import type { SessionHandover } from './session-handover';
import { SessionContext } from './use-session';

type SessionProviderProps = PropsWithChildren<{
  /** The same for the provider's whole life. */
  handover: SessionHandover;
}>;

export function SessionProvider({ handover, children }: SessionProviderProps) {
  const [state, setState] = useState(beforeStart);
  const [session] = useState(() =>
    createAccountSession(handover, (change) => setState((known) => ({ ...known, ...change }))),
  );
  useEffect(() => session.start(), [session]);

  const { signIn, signOut, refresh } = session;
  return <SessionContext value={{ ...state, signIn, signOut, refresh }}>{children}</SessionContext>;
}
