import { type PropsWithChildren, useReducer } from 'react';
import { useSession } from '@/auth/use-session';
import { ThemeProvider } from '@/ui/theme';
import { BootScreen } from './boot-screen';
import { ownerOfSession } from './owner-identity';
import { OwnerProvider } from './owner-provider';
import { StartFailure } from './start-failure';
import { UnknownAccount } from './unknown-account';
import { useAccountDeletions } from './use-account-deletions';
import { useFullDiskWarning } from './use-full-disk-warning';
import { useOpenedStore } from './use-opened-store';
import { useSettings } from './use-settings';

/** Opens the database, and provides the theme and the state of the owner who is signed in. */
export function AppProvider({ children }: PropsWithChildren) {
  const session = useSession();
  const { settings, load, change, forgetOwner } = useSettings();
  const isSignedOut = session.status === 'signedOut';
  const { opening, retry } = useOpenedStore(isSignedOut, load, forgetOwner);
  useAccountDeletions(session);
  useFullDiskWarning();

  const [restarts, restart] = useReducer((count: number) => count + 1, 0);

  if (opening.kind === 'failed') return <StartFailure reason={opening.reason} onRetry={retry} />;
  if (opening.kind === 'opening') return null;

  const owner = ownerOfSession(session);
  const { theme, textScale, reduceMotion } = settings;
  return (
    <ThemeProvider preference={theme} textScale={textScale} reduceMotion={reduceMotion}>
      {owner.kind === 'loading' ? <BootScreen /> : null}
      {owner.kind === 'unknown' ? <UnknownAccount /> : null}
      {owner.kind === 'known' ? (
        // The key remounts everything below when the owner changes: no state outlives its owner.
        <OwnerProvider
          key={`${restarts} ${owner.ownerId}`}
          {...{ ...owner, store: opening.store, settings, change, restart }}
          forgetOwnerSettings={forgetOwner}
        >
          {children}
        </OwnerProvider>
      ) : null}
    </ThemeProvider>
  );
}
