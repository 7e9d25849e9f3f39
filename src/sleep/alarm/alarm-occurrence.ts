import {
  isAlarmNotification,
  isAlarmTest,
  snoozeNotificationId,
} from '@/platform/night-module/alarm-notifications';
import { requireNotifications } from '@/platform/notifications/load';
import { loadNightModule } from '../night-module';
import { type AlarmDeliveryStatus, checkAlarmDelivery } from './alarm-delivery';
import { prepareAlarms, snoozeNotification, testNotification } from './alarm-notification';
import { alarmSounds, isAlarmOwner, stepsFor, withDeliveryStatus } from './alarm-owner';
import { LONGEST_ALARM_DELAY_MS } from './alarm-times';

/** Rings again in ten minutes, also when the application is gone by then. */
export async function scheduleSleepAlarmSnooze(
  alarmId: string,
  ownerId: string,
  sound: string = alarmSounds.get(alarmId) ?? 'pulse',
): Promise<boolean> {
  const isCurrent = () => isAlarmOwner(ownerId);
  if (!isCurrent()) return false;
  const step = stepsFor(isCurrent);
  try {
    const notifications = await step(requireNotifications());
    if (!(await step(notifications.readPermission())).granted) return false;
    await step(prepareAlarms(notifications, [sound]));
    // An entry with the same id is replaced, so that there is one snooze at a time.
    await notifications.schedule(snoozeNotification({ ownerId, alarmId, sound }));
    return true;
  } catch {
    return false;
  }
}

/** Whether the phone is still to ring again for one of these alarms, whoever put it off. */
export async function isSnoozePlanned(alarmIds: readonly string[]): Promise<boolean> {
  const snoozes = alarmIds.map(snoozeNotificationId);
  const planned = await (await requireNotifications()).scheduled();
  return planned.some(({ id }) => snoozes.includes(id));
}

/** Rings once in ten seconds, time enough to lock the screen. */
export function scheduleSleepAlarmTest(
  sound: string,
  ownerId: string,
): Promise<AlarmDeliveryStatus> {
  const isCurrent = () => isAlarmOwner(ownerId);
  return withDeliveryStatus(isCurrent, async (step) => {
    const notifications = await step(requireNotifications());
    if (!(await step(notifications.readPermission())).granted) return 'no-permission';
    await step(prepareAlarms(notifications, [sound]));
    for (const { id } of await step(notifications.scheduled())) {
      if (isAlarmTest(id)) await step(notifications.cancel(id));
    }
    await step(notifications.schedule(testNotification(ownerId, sound)));
    return checkAlarmDelivery(notifications, [sound]);
  });
}

/** Whoever switches an alarm on, saves it or lies down again wants to hear it after all. */
export async function endAlarmSilence(ownerId: string, alarmId: string): Promise<void> {
  await (await loadNightModule())?.suppressAlarmOccurrenceAsync(ownerId, alarmId, 0);
}

/**
 * Somebody was woken already: the alarm that is planned for `wakeAt`, in ms, stays silent, and so does
 * its snooze unless that is to be kept.
 */
export async function acknowledgeSleepAlarmOccurrence(
  alarmId: string,
  ownerId: string,
  wakeAt: number,
  { keepsSnooze = false } = {},
): Promise<void> {
  if (!isAlarmOwner(ownerId)) return;
  const silence = async () => {
    const module = await loadNightModule();
    await module?.suppressAlarmOccurrenceAsync(ownerId, alarmId, wakeAt + LONGEST_ALARM_DELAY_MS);
  };
  const clear = async () => {
    const notifications = await requireNotifications();
    if (!keepsSnooze) await notifications.cancel(snoozeNotificationId(alarmId));
    for (const { id, data } of await notifications.presented()) {
      const isTheirs = data.ownerId === ownerId && data.alarmId === alarmId;
      if (isAlarmNotification(id) && isTheirs) await notifications.dismiss(id);
    }
  };
  await Promise.allSettled([silence(), clear()]);
}
