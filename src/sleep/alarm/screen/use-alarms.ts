import type { OneSound } from '@/sleep/screen/use-one-sound';
import { useAlarmDelivery } from './use-alarm-delivery';
import { useAlarmEditor } from './use-alarm-editor';
import { useAlarmList } from './use-alarm-list';
import { useAlarmTest } from './use-alarm-test';

export type Alarms = ReturnType<typeof useAlarms>;

/** What somebody does with their alarms, and what the phone makes of it. */
export function useAlarms(sound: OneSound) {
  const delivery = useAlarmDelivery();
  const list = useAlarmList(delivery.plan);
  const editing = useAlarmEditor(list, sound);
  const testing = useAlarmTest(list, sound, delivery.plan);
  return { list, editing, testing, delivery, sound };
}
