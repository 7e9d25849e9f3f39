import { isWeeklyAlarm } from '@/platform/night-module/alarm-notifications';
import { requireNotifications } from '@/platform/notifications/load';
import type { Store } from '@/store/types';
import { loadNightModule } from '../night-module';
import { type AlarmDeliveryStatus, checkAlarmDelivery } from './alarm-delivery';
import { prepareAlarms, weeklyNotifications } from './alarm-notification';
import {
  alarmSounds,
  isAlarmOwner,
  setSleepAlarmNotificationOwner,
  withDeliveryStatus,
} from './alarm-owner';
import { getSleepAlarms, type SleepAlarm } from './sleep-alarms';

/** Plans the stored alarms again, as after a restart or a change of the clock. */
export async function restoreSleepAlarmNotifications(
  store: Store,
  ownerId: string,
  signal?: AbortSignal,
): Promise<AlarmDeliveryStatus> {
  if (signal?.aborted) return 'stale-owner';
  await setSleepAlarmNotificationOwner(ownerId);
  if (signal?.aborted) return 'stale-owner';
  const alarms = await getSleepAlarms(store, ownerId);
  // The record did not open: what it has planned still rings.
  if (!store.keepsRecords && !alarms.some(({ enabled }) => enabled)) return 'scheduled';
  return signal?.aborted ? 'stale-owner' : syncSleepAlarmNotifications(alarms, ownerId);
}

/** Plans these alarms and no others. Without an owner only an empty list is accepted. */
export async function syncSleepAlarmNotifications(
  alarms: readonly SleepAlarm[],
  ownerId?: string,
): Promise<AlarmDeliveryStatus> {
  const isCurrent = () => (ownerId ? isAlarmOwner(ownerId) : alarms.length === 0);
  if (!isCurrent()) return 'stale-owner';
  return withDeliveryStatus(isCurrent, async (step) => {
    const notifications = await step(requireNotifications());
    const enabled = ownerId ? alarms.filter((alarm) => alarm.enabled) : [];
    const sounds = new Set(enabled.map(({ sound }) => sound));
    if (enabled.length > 0) await step(prepareAlarms(notifications, sounds));

    // Also while the phone may show none: whoever allows it in the phone's settings may go to bed
    // without coming back.
    const planned = new Set<string>();
    for (const alarm of enabled) {
      alarmSounds.set(alarm.id, alarm.sound);
      for (const notification of weeklyNotifications(ownerId ?? '', alarm)) {
        await step(notifications.schedule(notification));
        planned.add(notification.id);
      }
    }
    for (const { id } of await step(notifications.scheduled())) {
      if (isWeeklyAlarm(id) && !planned.has(id)) await step(notifications.cancel(id));
    }

    if (ownerId) {
      const module = await step(loadNightModule());
      const ids = [...new Set(enabled.map(({ id }) => id))];
      await step(module?.reconcileWakeAlarmsAsync(ownerId, ids) ?? Promise.resolve());
    }
    if (enabled.length === 0) return 'scheduled';
    const { granted } = await step(notifications.readPermission());
    return granted ? checkAlarmDelivery(notifications, sounds) : 'no-permission';
  });
}
