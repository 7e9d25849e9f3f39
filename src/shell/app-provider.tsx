import { type PropsWithChildren, useReducer } from 'react';
import { useSession } from '@/auth/use-session';
import { ThemeProvider } from '@/ui/theme';
import { BootScreen } from './boot-screen';
import { ownerOf } from './owner-identity';
import { OwnerProvider } from './owner-provider';
import { StartFailure } from './start-failure';
import { UnknownAccount } from './unknown-account';
import { useOpenedStore } from './use-opened-store';
import { useSettings } from './use-settings';

/** Opens the record, and shows in it what belongs to whoever is here. */
export function AppProvider({ children }: PropsWithChildren) {
  const session = useSession();
  const { settings, lay, change } = useSettings();
  const { opening, retry } = useOpenedStore(session.status, lay);

  const [beginning, beginAnew] = useReducer((count: number) => count + 1, 0);

  if (opening.kind === 'failed') return <StartFailure reason={opening.reason} onRetry={retry} />;
  if (opening.kind === 'opening') return null;

  const owner = ownerOf(session);
  const { theme, textScale, reduceMotion } = settings;
  return (
    <ThemeProvider preference={theme} textScale={textScale} reduceMotion={reduceMotion}>
      {owner.kind === 'awaited' ? <BootScreen /> : null}
      {owner.kind === 'unknown' ? <UnknownAccount /> : null}
      {owner.kind === 'known' ? (
        // The one place where owners part: for another one everything below begins anew.
        <OwnerProvider
          key={`${beginning} ${owner.ownerId}`}
          {...{ ...owner, store: opening.store, settings, change, beginAnew }}
        >
          {children}
        </OwnerProvider>
      ) : null}
    </ThemeProvider>
  );
}
