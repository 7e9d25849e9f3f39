import { Tabs } from 'expo-router/js-tabs';
import { useEffect, useState } from 'react';
import { he } from '@/i18n/he';
import { OpenedScreen } from '@/screen/opened-screen';
import { useTheme } from '@/ui';
import { ALL_SECTIONS } from './sections';
import { OvraTabBar } from './tab-bar';
import { TabScene } from './tab-scene';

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
  const { colors } = useTheme();
  const hasStarted = useHasStarted();
  return (
    <Tabs
      screenOptions={{
        headerShown: false,
        sceneStyle: { backgroundColor: colors.bg },
        lazy: !hasStarted,
      }}
      screenLayout={({ route, children }) => (
        <OpenedScreen>
          <TabScene name={route.name}>{children}</TabScene>
        </OpenedScreen>
      )}
      tabBar={(bar) => <OvraTabBar {...bar} />}
    >
      {ALL_SECTIONS.map(({ tabName, label }) => (
        <Tabs.Screen key={tabName} name={tabName} options={{ title: label }} />
      ))}
      <Tabs.Screen name="more" options={{ title: he.tabs.more, href: null }} />
    </Tabs>
  );
}
