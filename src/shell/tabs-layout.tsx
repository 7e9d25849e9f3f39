import { type BottomTabBarProps, Tabs } from 'expo-router/js-tabs';
import { useEffect, useState } from 'react';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { DarkRoom } from '@/sleep/tonight/dark-room';
import { useTheme } from '@/ui';
import { OvraTabBar } from './tab-bar';
import { TabScene } from './tab-scene';

const isOverNight = ({ state }: BottomTabBarProps) =>
  state.routes[state.index]?.name === 'sleep-tab';

const START_MS = 500;

/** The tab that is opened first has the start for itself. */
function useHasStarted(): boolean {
  const [hasStarted, setStarted] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setStarted(true), START_MS);
    return () => clearTimeout(timer);
  }, []);
  return hasStarted;
}

export function TabsLayout() {
  const { tonight } = useApp();
  const { tabs } = he;
  const { colors } = useTheme();
  const hasStarted = useHasStarted();
  return (
    <Tabs
      screenOptions={{
        headerShown: false,
        sceneStyle: { backgroundColor: colors.bg },
        lazy: !hasStarted,
      }}
      screenLayout={({ route, children }) => <TabScene name={route.name}>{children}</TabScene>}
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
