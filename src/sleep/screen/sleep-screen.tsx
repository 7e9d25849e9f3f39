import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';
import { he } from '@/i18n/he';
import { StatusBar } from '@/platform/status-bar';
import { SubScreenHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import { Screen } from '@/ui';
import { NightTheme } from '../tonight/night-theme';
import { SleepPage } from './sleep-page';

export function SleepScreen() {
  const { tonight } = useApp();
  const { areaTitle, areaSubtitle } = he.sleep;
  const { refresh } = tonight;
  const isNight = Boolean(tonight.night);
  const isSeen = useIsFocused();
  useEffect(() => {
    if (isSeen) void refresh();
  }, [isSeen, refresh]);

  return (
    <NightTheme isDark={isNight}>
      {isNight && isSeen ? <StatusBar content="light" /> : null}
      <Screen>
        <SubScreenHeader title={areaTitle} subtitle={areaSubtitle} />
        <SleepPage />
      </Screen>
    </NightTheme>
  );
}
