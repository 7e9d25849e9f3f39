import { useEffect } from 'react';
import { useSession } from '@/auth/use-session';
import { he } from '@/i18n/he';
import { appState } from '@/platform/app-state';
import { useAction } from '@/screen/use-action';
import { BootFailure, BootScreen } from './boot-screen';

/**
 * Somebody is signed in, and nobody here knows who. What they entered now would land in another
 * record than their own, so the application waits for the server.
 */
export function UnknownAccount() {
  const { refresh, signOut } = useSession();
  const { run: retry, running } = useAction(refresh);
  // biome-ignore lint/correctness/useExhaustiveDependencies: asked again whenever somebody comes back
  useEffect(
    () =>
      appState.subscribe((state) => {
        if (state === 'active') void retry();
      }),
    [],
  );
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
