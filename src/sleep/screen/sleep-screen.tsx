import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';
import { he } from '@/i18n/he';
import { logFailure } from '@/platform/log-failure';
import { SubScreenHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import { Screen } from '@/ui';
import { pruneNightRecordings } from '../sound/pruning';
import { SleepPage } from './sleep-page';

/** Pruning waits until the page has been read. */
const PRUNING_DELAY_MS = 800;

export function SleepScreen() {
  const { store, session, tonight } = useApp();
  const { ownerId } = session;
  const { refresh, ringing } = tonight;
  const { areaTitle, areaSubtitle } = he.sleep;
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return undefined;
    void refresh();
    const pruning = setTimeout(() => {
      pruneNightRecordings(store, ownerId).catch(logFailure('pruning night recordings'));
    }, PRUNING_DELAY_MS);
    return () => clearTimeout(pruning);
  }, [isFocused, refresh, store, ownerId]);

  return (
    <Screen>
      {/* In very large text, a subtitle would push the buttons of a ringing alarm out of sight. */}
      <SubScreenHeader title={areaTitle} subtitle={ringing ? undefined : areaSubtitle} />
      <SleepPage />
    </Screen>
  );
}
