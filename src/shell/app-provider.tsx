import { type PropsWithChildren, useReducer } from 'react';
import { useSession } from '@/auth/use-session';
import { ThemeProvider } from '@/ui/theme';
import { BootScreen } from './boot-screen';
import { ownerOf } from './owner-identity';
import { OwnerProvider } from './owner-provider';
import { StartFailure } from './start-failure';
import { UnknownAccount } from './unknown-account';
import { useAccountDeletions } from './use-account-deletions';
import { useFullDiskWarning } from './use-full-disk-warning';
import { useOpenedStore } from './use-opened-store';
import { useSettings } from './use-settings';

/** Opens the record, and shows in it what belongs to whoever is here. */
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

  const owner = ownerOf(session);
  const { theme, textScale, reduceMotion } = settings;
  return (
    <ThemeProvider preference={theme} textScale={textScale} reduceMotion={reduceMotion}>
      {owner.kind === 'loading' ? <BootScreen /> : null}
      {owner.kind === 'unknown' ? <UnknownAccount /> : null}
      {owner.kind === 'known' ? (
        // Everything below starts again for another owner, and nowhere else.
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
