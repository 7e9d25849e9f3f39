import { type BottomTabBarProps, Tabs } from 'expo-router/js-tabs';
import type { PropsWithChildren } from 'react';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { DarkRoom } from '@/sleep/tonight/dark-room';
import { useTheme } from '@/ui';
import { OvraTabBar } from './tab-bar';
import { useApp } from './use-app';

const isOverNight = ({ state }: BottomTabBarProps) =>
  state.routes[state.index]?.name === 'sleep-tab';

/** The tab bar alone keeps clear of the phone's own buttons. */
function AboveTabBar({ children }: PropsWithChildren) {
  const insets = useSafeAreaInsets();
  return <SafeAreaInsetsContext value={{ ...insets, bottom: 0 }}>{children}</SafeAreaInsetsContext>;
}

export function TabsLayout() {
  const { tonight, strings } = useApp();
  const { tabs } = strings;
  const { colors } = useTheme();
  return (
    <Tabs
      // Never with `activityEnabled`: the tabs behind the open one then miss a change of the colours
      // or the settings, and go on with the old ones. `e2e/preferences.test.ts` shows it.
      screenOptions={{ headerShown: false, sceneStyle: { backgroundColor: colors.bg } }}
      screenLayout={({ children }) => <AboveTabBar>{children}</AboveTabBar>}
      tabBar={(bar) => (
        <DarkRoom isDark={Boolean(tonight.night) && isOverNight(bar)}>
          <OvraTabBar {...bar} />
        </DarkRoom>
      )}
    >
      <Tabs.Screen name="index" options={{ title: tabs.today }} />
      <Tabs.Screen name="friends" options={{ title: tabs.friends }} />
      <Tabs.Screen name="journal" options={{ title: tabs.journal }} />
      <Tabs.Screen name="sleep-tab" options={{ title: tabs.sleep }} />
      <Tabs.Screen name="smoking-tab" options={{ title: tabs.smoking }} />
      <Tabs.Screen name="steps-tab" options={{ title: tabs.steps }} />
      <Tabs.Screen name="workout" options={{ title: tabs.workout }} />
      <Tabs.Screen name="weight-tab" options={{ title: tabs.weight }} />
      <Tabs.Screen name="vitamins-tab" options={{ title: tabs.vitamins }} />
      <Tabs.Screen name="labs-tab" options={{ title: tabs.labs }} />
      <Tabs.Screen name="insights" options={{ title: tabs.insights }} />
      <Tabs.Screen name="screen-time-tab" options={{ title: tabs.screenTime }} />
      <Tabs.Screen name="more" options={{ title: tabs.more, href: null }} />
    </Tabs>
  );
}
