import { isWeeklyAlarm } from '@/platform/night-module/alarm-ids';
import { notifications } from '@/platform/notifications';
import type { Store } from '@/store/types';
import { loadNightModule } from '../night-module';
import { type AlarmDeliveryStatus, checkAlarmDelivery } from './alarm-delivery';
import { prepareAlarms, weeklyNotifications } from './alarm-notification';
import {
  alarmSignal,
  plannedSounds,
  setSleepAlarmNotificationOwner,
  withDeliveryStatus,
} from './alarm-owner';
import { latestSleepAlarms, type SleepAlarm } from './sleep-alarms';

/**
 * False if the database could not be opened, so that the list is empty. The alarms that it has planned
 * should stay then.
 */
export const mayPlan = (store: Store, alarms: readonly SleepAlarm[]) =>
  store.keepsRecords || alarms.some(({ enabled }) => enabled);

/** Plans the stored alarms again, as after a restart or a change of the phone's clock. */
export async function restoreSleepAlarmNotifications(
  store: Store,
  ownerId: string,
  signal?: AbortSignal,
): Promise<AlarmDeliveryStatus> {
  if (signal?.aborted) return 'stale-owner';
  await setSleepAlarmNotificationOwner(ownerId);
  const alarms = await latestSleepAlarms(store, ownerId);
  if (!mayPlan(store, alarms)) return 'scheduled';
  return signal?.aborted ? 'stale-owner' : syncSleepAlarmNotifications(alarms, ownerId);
}

/** Plans these alarms and cancels all others. Without an owner only an empty list is accepted. */
export async function syncSleepAlarmNotifications(
  alarms: readonly SleepAlarm[],
  ownerId?: string,
): Promise<AlarmDeliveryStatus> {
  if (!ownerId && alarms.length > 0) return 'stale-owner';
  const signal = alarmSignal(ownerId);
  return withDeliveryStatus(signal, async () => {
    const enabled = alarms.filter((alarm) => alarm.enabled);
    const sounds = new Set(enabled.map(({ sound }) => sound));
    if (enabled.length > 0) await prepareAlarms(sounds);

    // Scheduled without the permission for notifications too: it may be granted in the phone's
    // settings, without opening the application again before the night.
    const planned = new Set<string>();
    for (const alarm of enabled) {
      signal.throwIfAborted();
      plannedSounds.set(alarm.id, alarm.sound);
      for (const notification of weeklyNotifications(ownerId ?? '', alarm)) {
        await notifications.schedule(notification);
        planned.add(notification.id);
      }
    }
    for (const { id } of await notifications.scheduled()) {
      if (!isWeeklyAlarm(id) || planned.has(id)) continue;
      await notifications.cancel(id);
      // It may be ringing.
      await notifications.dismiss(id);
    }

    if (ownerId) {
      const ids = [...new Set(enabled.map(({ id }) => id))];
      await (await loadNightModule())?.reconcileWakeAlarmsAsync(ownerId, ids);
    }
    if (enabled.length === 0) return 'scheduled';
    const { granted } = await notifications.readPermission();
    return granted ? checkAlarmDelivery(sounds) : 'no-permission';
  });
}
