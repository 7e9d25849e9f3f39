import { logFailure } from '@/platform/log-failure';
import {
  isAlarmNotification,
  isAlarmTest,
  snoozeNotificationId,
} from '@/platform/night-module/alarm-ids';
import { notifications } from '@/platform/notifications';
import { loadNightModule } from '../night-module';
import { type AlarmDeliveryStatus, checkAlarmDelivery } from './alarm-delivery';
import { prepareAlarms, snoozeNotification, testNotification } from './alarm-notification';
import { alarmSignal, isAlarmOwner, plannedSounds, withDeliveryStatus } from './alarm-owner';
import { LONGEST_ALARM_DELAY_MS } from './alarm-times';
import { replacesRing } from './next-alarm';
import type { SleepAlarm } from './sleep-alarms';

/** Schedules a notification in ten minutes, which rings even if the application is closed by then. */
export async function scheduleSleepAlarmSnooze(
  alarmId: string,
  ownerId: string,
  sound: string = plannedSounds.get(alarmId) ?? 'pulse',
): Promise<boolean> {
  const signal = alarmSignal(ownerId);
  try {
    if (!(await notifications.readPermission()).granted) return false;
    await prepareAlarms([sound]);
    signal.throwIfAborted();
    // An entry with the same id is replaced, so that there is one snooze at a time.
    await notifications.schedule(snoozeNotification({ ownerId, alarmId, sound }));
    return true;
  } catch (error) {
    logFailure('scheduling a snooze')(error);
    return false;
  }
}

/** Whether a snooze of one of these alarms is scheduled, by the application or by the phone. */
export async function isSnoozePlanned(alarmIds: readonly string[]): Promise<boolean> {
  const snoozes = alarmIds.map(snoozeNotificationId);
  const planned = await notifications.scheduled();
  return planned.some(({ id }) => snoozes.includes(id));
}

/** Rings once, in ten seconds: time enough to lock the screen. */
export function scheduleSleepAlarmTest(
  sound: string,
  ownerId: string,
): Promise<AlarmDeliveryStatus> {
  return withDeliveryStatus(alarmSignal(ownerId), async () => {
    if (!(await notifications.readPermission()).granted) return 'no-permission';
    await prepareAlarms([sound]);
    for (const { id } of await notifications.scheduled()) {
      if (isAlarmTest(id)) await notifications.cancel(id);
    }
    await notifications.schedule(testNotification(ownerId, sound));
    return checkAlarmDelivery([sound]);
  });
}

/** Lets an acknowledged alarm ring again: when it begins anew, or a new night starts. */
export async function endAlarmSilence(ownerId: string, alarmId: string): Promise<void> {
  await (await loadNightModule())?.suppressAlarmOccurrenceAsync(ownerId, alarmId, 0);
}

/** Stops the notifications that ring for this alarm, or for any alarm of the owner. */
export async function stopShownAlarms(ownerId: string, alarmId?: string): Promise<void> {
  for (const { id, data } of await notifications.presented()) {
    const isTheirs = data.ownerId === ownerId && (!alarmId || data.alarmId === alarmId);
    if (isAlarmNotification(id) && isTheirs) await notifications.dismiss(id);
  }
}

/** For an alarm that begins anew, once it is planned. */
export async function restartAlarm(ownerId: string, alarm: SleepAlarm): Promise<void> {
  if (replacesRing(alarm)) {
    await notifications.cancel(snoozeNotificationId(alarm.id));
    await stopShownAlarms(ownerId, alarm.id);
  }
  await endAlarmSilence(ownerId, alarm.id);
}

export async function endSnoozes(ownerId: string): Promise<void> {
  for (const { id, data } of await notifications.scheduled()) {
    const isSnooze = id.startsWith(snoozeNotificationId(''));
    if (isSnooze && data.ownerId === ownerId) await notifications.cancel(id);
  }
}

/**
 * Silences the alarm that is planned for `wakeAt`, in ms, because its sleeper is already awake. Null if it
 * was set for later since, and still has to ring: its silence ends, since stopping the old ring may have
 * silenced it too. Dismisses its notifications, and cancels its snooze unless `keepsSnooze`.
 */
export async function acknowledgeSleepAlarmOccurrence(
  alarmId: string,
  ownerId: string,
  wakeAt: number | null,
  { keepsSnooze = false } = {},
): Promise<void> {
  if (!isAlarmOwner(ownerId)) return;
  const silence = async () => {
    if (wakeAt === null) return endAlarmSilence(ownerId, alarmId);
    const module = await loadNightModule();
    await module?.suppressAlarmOccurrenceAsync(ownerId, alarmId, wakeAt + LONGEST_ALARM_DELAY_MS);
  };
  const clear = async () => {
    if (!keepsSnooze) await notifications.cancel(snoozeNotificationId(alarmId));
    await stopShownAlarms(ownerId, alarmId);
  };
  await Promise.all([
    silence().catch(logFailure('silencing an acknowledged alarm')),
    clear().catch(logFailure('removing the notifications of an acknowledged alarm')),
  ]);
}
