import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';
import { StatusBar } from '@/platform/status-bar';
import { SubScreenHeader } from '@/shell/headers';
import { useApp } from '@/shell/use-app';
import { Screen } from '@/ui';
import { DarkRoom } from '../tonight/dark-room';
import { SleepPage } from './sleep-page';

export function SleepScreen() {
  const { tonight, strings } = useApp();
  const { areaTitle, areaSubtitle } = strings.sleep;
  const { look } = tonight;
  const isNight = Boolean(tonight.night);
  const isSeen = useIsFocused();
  useEffect(() => {
    if (isSeen) void look();
  }, [isSeen, look]);

  return (
    <DarkRoom isDark={isNight}>
      {isNight && isSeen ? <StatusBar content="light" /> : null}
      <Screen>
        <SubScreenHeader title={areaTitle} subtitle={areaSubtitle} />
        <SleepPage />
      </Screen>
    </DarkRoom>
  );
}
