import { useNavigationState } from 'expo-router/react-navigation';
import type { PropsWithChildren } from 'react';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { SessionContext, useSession } from '@/auth/use-session';
import { PausableView } from '@/platform/pausable-view';
import { AppContext, useApp } from '@/screen/use-app';
import { ThemeContext, useTheme } from '@/ui/theme';

/**
 * Pauses a tab while another one is open: React renders it at low priority and does not run its
 * effects, so it loads no data until it is opened.
 */
export function TabScene({ name, children }: PropsWithChildren<{ name: string }>) {
  const isOpen = useNavigationState(({ routes, index }) => routes[index]?.name === name);
  return (
    <PausableView mode={isOpen ? 'visible' : 'hidden'}>
      <ContextRelay>{children}</ContextRelay>
    </PausableView>
  );
}

/**
 * Provides the contexts anew inside a tab: while it is hidden, React passes a changed context only
 * to the topmost consumer, which is this component. Covered by `e2e/preferences.test.ts`.
 */
function ContextRelay({ children }: PropsWithChildren) {
  const insets = useSafeAreaInsets();
  return (
    <SessionContext value={useSession()}>
      <AppContext value={useApp()}>
        <ThemeContext value={useTheme()}>
          {/* The tab bar already leaves room for the phone's navigation buttons. */}
          <SafeAreaInsetsContext value={{ ...insets, bottom: 0 }}>{children}</SafeAreaInsetsContext>
        </ThemeContext>
      </AppContext>
    </SessionContext>
  );
}
