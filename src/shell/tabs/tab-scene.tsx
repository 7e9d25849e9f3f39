import { useNavigationState } from 'expo-router/react-navigation';
import { Activity, type PropsWithChildren } from 'react';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { SessionContext, useSession } from '@/auth/use-session';
import { AppContext, useApp } from '@/screen/use-app';
import { ThemeContext, useTheme } from '@/ui/theme';

/**
 * A tab behind the open one is drawn when there is nothing else to do, so that no press waits for
 * it, and its effects are paused: it reads nothing until it is opened.
 */
export function TabScene({ name, children }: PropsWithChildren<{ name: string }>) {
  const isOpen = useNavigationState(({ routes, index }) => routes[index]?.name === name);
  return (
    <Activity mode={isOpen ? 'visible' : 'hidden'}>
      <ContextRelay>{children}</ContextRelay>
    </Activity>
  );
}

/**
 * While a tab is hidden, React passes a changed context only to its topmost component. That is this
 * one, which passes it on to everything below. `e2e/preferences.test.ts` shows what is missed without it.
 */
function ContextRelay({ children }: PropsWithChildren) {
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
