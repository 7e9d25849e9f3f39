import { Stack } from 'expo-router';
import { useEffect } from 'react';
import { he } from '@/i18n/he';
import { splash } from '@/platform/splash';
import { StatusBar } from '@/platform/status-bar';
import { OpenedScreen } from '@/screen/opened-screen';
import { useApp } from '@/screen/use-app';
import { FirstDayProvider } from '@/today/first-day';
import { useTheme } from '@/ui/theme';
import { BootFailure, BootScreen } from './boot-screen';
import { RecordNotKept } from './record-not-kept';
import { useRingingScreen } from './use-ringing-screen';
import { useStartRedirects } from './use-start-redirects';

const card = { presentation: 'card' } as const;

/** The routes and who may open them; the boot screen until the record has loaded. */
export function RootStack() {
  const { ready, profileLoadFailed, refresh } = useApp();
  useEffect(() => splash.hide(), []);

  if (!ready && profileLoadFailed) {
    return <BootFailure title={he.states.errorTitle} onRetry={refresh} />;
  }
  if (!ready) return <BootScreen />;
  return (
    <FirstDayProvider waiting={<BootScreen />}>
      <Screens />
    </FirstDayProvider>
  );
}

function Screens() {
  const { needsOnboarding, session } = useApp();
  const { colors, reduceMotion, scheme } = useTheme();
  // Not in RootStack: the router ignores navigation until the stack is mounted.
  useStartRedirects();
  useRingingScreen();
  return (
    <>
      <StatusBar content={scheme === 'dark' ? 'light' : 'dark'} />
      <RecordNotKept />
      <Stack
        screenOptions={{
          headerShown: false,
          contentStyle: { backgroundColor: colors.bg },
          animation: reduceMotion ? 'none' : 'default',
        }}
        // Route groups, "(tabs)" and "(auth)", have navigators of their own.
        screenLayout={({ route, children }) =>
          route.name.startsWith('(') ? children : <OpenedScreen>{children}</OpenedScreen>
        }
      >
        <Stack.Protected guard={session.isDemo}>
          <Stack.Screen name="(auth)" />
        </Stack.Protected>
        {/* Closed before onboarding: opening a day writes its plan, which depends on the profile. */}
        <Stack.Protected guard={!session.isDemo && !needsOnboarding}>
          <Stack.Screen name="(tabs)" />
          <Stack.Screen name="workout/[id]" options={card} />
          <Stack.Screen name="activity/index" options={card} />
          <Stack.Screen name="meal/capture" options={card} />
          <Stack.Screen name="meal/[mealId]" options={card} />
          <Stack.Screen name="food/index" options={card} />
          <Stack.Screen name="food/barcode" options={card} />
          <Stack.Screen name="labs/upload" options={card} />
          <Stack.Screen name="labs/trends" />
          <Stack.Screen name="profile/index" />
          <Stack.Screen name="profile/edit" />
          <Stack.Screen name="profile/goals" />
          <Stack.Screen name="friend/[groupId]/[userId]" />
          <Stack.Screen name="settings/index" />
          <Stack.Screen name="settings/privacy" />
          <Stack.Screen name="settings/updates" />
          <Stack.Screen name="settings/group-sharing" />
          <Stack.Screen name="settings/health" />
          <Stack.Screen name="settings/permissions" />
          <Stack.Screen name="steps/index" />
          <Stack.Screen name="smoking/index" />
          <Stack.Screen name="sleep/index" />
        </Stack.Protected>
        <Stack.Protected guard={!session.isDemo}>
          <Stack.Screen name="onboarding/index" options={{ gestureEnabled: false }} />
        </Stack.Protected>
        {/* Open to signed-out users, like all routes that are not listed here: they show the example
            owner's weight, supplements and group, and the phone's screen time. */}
        <Stack.Screen name="group/join" />
      </Stack>
    </>
  );
}
