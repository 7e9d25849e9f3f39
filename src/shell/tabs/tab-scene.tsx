import { useNavigationState } from 'expo-router/react-navigation';
import type { PropsWithChildren } from 'react';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { SessionContext, useSession } from '@/auth/use-session';
import { Resting } from '@/platform/resting-part';
import { AppContext, useApp } from '@/screen/use-app';
import { ThemeContext, useTheme } from '@/ui/theme';

/**
 * A tab behind the open one is drawn when there is nothing else to do, so that no press waits for
 * it, and its effects rest: it reads nothing until it is opened.
 */
export function TabScene({ name, children }: PropsWithChildren<{ name: string }>) {
  const isOpen = useNavigationState(({ routes, index }) => routes[index]?.name === name);
  return (
    <Resting mode={isOpen ? 'visible' : 'hidden'}>
      <ToldAgain>{children}</ToldAgain>
    </Resting>
  );
}

/**
 * While a tab rests, React tells only the topmost part of it that a context has changed. That part is
 * this one, which tells everything below. `e2e/preferences.test.ts` shows what is missed without it.
 */
function ToldAgain({ children }: PropsWithChildren) {
  const insets = useSafeAreaInsets();
  return (
    <SessionContext value={useSession()}>
      <AppContext value={useApp()}>
        <ThemeContext value={useTheme()}>
          {/* The tab bar alone keeps clear of the phone's own buttons. */}
          <SafeAreaInsetsContext value={{ ...insets, bottom: 0 }}>{children}</SafeAreaInsetsContext>
        </ThemeContext>
      </AppContext>
    </SessionContext>
  );
}
