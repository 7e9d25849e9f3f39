import type { SoundPlayer } from '@/sleep/screen/use-sound-player';
import { useAlarmDelivery } from './use-alarm-delivery';
import { useAlarmEditor } from './use-alarm-editor';
import { useAlarmList } from './use-alarm-list';
import { useAlarmTest } from './use-alarm-test';

export type Alarms = ReturnType<typeof useAlarms>;

/** The state of the alarms section: the saved list, the editor, the test and the delivery status. */
export function useAlarms(sound: SoundPlayer) {
  const delivery = useAlarmDelivery();
  const list = useAlarmList(delivery.plan);
  const editing = useAlarmEditor(list, sound);
  const testing = useAlarmTest(list, sound, delivery.plan);
  return { list, editing, testing, delivery, sound };
}
