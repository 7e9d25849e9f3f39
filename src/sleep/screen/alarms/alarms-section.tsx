import { useApp } from '@/shell/use-app';
import { SectionHeader } from '@/ui';
import type { OneSound } from '../use-one-sound';

export type AlarmsSectionProps = {
  /** Shared with the night's recordings: a preview silences them. */
  sound: OneSound;
};

export function AlarmsSection(_: AlarmsSectionProps) {
  const { alarmTitle, alarmSubtitle } = useApp().strings.uxRefresh;
  return <SectionHeader title={alarmTitle} subtitle={alarmSubtitle} />;
}
