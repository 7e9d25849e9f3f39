import { useEffect } from 'react';
import { useSession } from '@/auth/use-session';
import { he } from '@/i18n/he';
import { onReturn } from '@/platform/app-state/on-return';
import { useAction } from '@/screen/use-action';
import { BootFailure, BootScreen } from './boot-screen';

/**
 * Shown while signed in to an account whose id is not known yet. Entries would end up in the wrong
 * record, so the application stays closed until the server has answered.
 */
export function UnknownAccount() {
  const { refresh, signOut } = useSession();
  const { run: retry, running } = useAction(refresh);
  // biome-ignore lint/correctness/useExhaustiveDependencies: `retry` is a new function with each render
  useEffect(() => onReturn(retry), []);
  if (running) return <BootScreen />;
  const { accountUnknownTitle, accountUnknownBody } = he.startUp;
  return (
    <BootFailure
      title={accountUnknownTitle}
      body={accountUnknownBody}
      onRetry={retry}
      onSignOut={signOut}
    />
  );
}
