import type { sleep } from '@/i18n/he/sleep';
import type { AlarmDeliveryStatus } from './alarm-delivery';
import type { SleepAlarm } from './sleep-alarms';

type AlarmTest = {
  alarmId: string;
  ownerId: string;
  stillCurrent(): boolean;
  /** As the screen knows them at that moment. */
  savedAlarms(): readonly SleepAlarm[];
  stopPreview(): Promise<unknown>;
  schedule(sound: string, ownerId: string): Promise<AlarmDeliveryStatus>;
};

/** Tries out how a saved alarm will ring. Whatever is heard meanwhile would only confuse. */
export async function testSavedSleepAlarm(test: AlarmTest): Promise<AlarmDeliveryStatus> {
  const { alarmId, ownerId, stillCurrent, savedAlarms, stopPreview, schedule } = test;
  const enabled = () => savedAlarms().find(({ id, enabled }) => id === alarmId && enabled);
  if (!stillCurrent()) return 'stale-owner';
  if (!enabled()) return 'failed';
  try {
    await stopPreview();
    if (!stillCurrent()) return 'stale-owner';
    const alarm = enabled();
    return alarm ? await schedule(alarm.sound, ownerId) : 'failed';
  } catch {
    return 'failed';
  }
}

/** What to say of a test, and whether the person can mend it in the phone's settings. */
const OUTCOMES = {
  scheduled: { key: 'alarmTestScheduled', needsSettings: false },
  'no-permission': { key: 'alarmNotificationPermission', needsSettings: true },
  'exact-permission': { key: 'alarmExactPermission', needsSettings: true },
  'channel-blocked': { key: 'alarmChannelBlocked', needsSettings: true },
  'volume-muted': { key: 'alarmVolumeMuted', needsSettings: true },
  'stale-owner': { key: 'alarmTestFailed', needsSettings: false },
  failed: { key: 'alarmTestFailed', needsSettings: false },
} as const satisfies Record<
  AlarmDeliveryStatus,
  { key: keyof typeof sleep; needsSettings: boolean }
>;

export const sleepAlarmTestMessageKey = (status: AlarmDeliveryStatus) => OUTCOMES[status].key;

export const sleepAlarmTestNeedsSettings = (status: AlarmDeliveryStatus) =>
  OUTCOMES[status].needsSettings;
