import { SubScreenHeader } from '@/shell/headers';
import { useApp } from '@/shell/use-app';
import { Screen } from '@/ui';
import { AlarmsSection } from './alarms/alarms-section';
import { useOneSound } from './use-one-sound';

export function SleepScreen() {
  const { areaTitle, areaSubtitle } = useApp().strings.sleep;
  const sound = useOneSound();
  return (
    <Screen>
      <SubScreenHeader title={areaTitle} subtitle={areaSubtitle} />
      <AlarmsSection sound={sound} />
    </Screen>
  );
}
