import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import { Screen } from '@/ui';
import { SleepPage } from './sleep-page';

export function SleepScreen() {
  const { refresh } = useApp().tonight;
  const { areaTitle, areaSubtitle } = he.sleep;
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isFocused) void refresh();
  }, [isFocused, refresh]);

  return (
    <Screen>
      <SubScreenHeader title={areaTitle} subtitle={areaSubtitle} />
      <SleepPage />
    </Screen>
  );
}
