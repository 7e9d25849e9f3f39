import { useApp } from '@/shell/use-app';
import { useAsyncData } from '@/shell/use-async-data';
import { syncSleepAlarmNotifications } from '@/sleep/alarm/alarm-schedule';
import type { OneSound } from '../use-one-sound';
import { useAlarmEditor } from './use-alarm-editor';
import { useAlarmList } from './use-alarm-list';
import { useAlarmTest } from './use-alarm-test';

export type Alarms = ReturnType<typeof useAlarms>;

/** What somebody does with their alarms, and what the phone makes of it. */
export function useAlarms(sound: OneSound) {
  const { ownerId } = useApp().session;
  const list = useAlarmList();
  const editing = useAlarmEditor(list, sound);
  const testing = useAlarmTest(list, sound);
  const { alarms } = list;
  // At once: whoever turns an alarm on may put the phone away in the same second.
  const delivery = useAsyncData(
    async () => alarms && syncSleepAlarmNotifications(alarms, ownerId),
    [],
    [alarms, testing.result],
  );
  return { list, editing, testing, delivery, sound };
}
