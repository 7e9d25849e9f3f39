import type { sleep } from '@/i18n/he/sleep';
import type { AlarmDeliveryStatus } from './alarm-delivery';
import type { SleepAlarm } from './sleep-alarms';

type AlarmTest = {
  alarmId: string;
  ownerId: string;
  stillCurrent(): boolean;
  /** The current list at each call: the alarm may be deleted while the preview stops. */
  savedAlarms(): readonly SleepAlarm[];
  stopPreview(): Promise<unknown>;
  schedule(sound: string, ownerId: string): Promise<AlarmDeliveryStatus>;
};

/** Schedules a test of a saved alarm, after stopping the sound preview that would play over it. */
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

/** The text for each result, and whether a setting of the phone has to be changed. */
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
