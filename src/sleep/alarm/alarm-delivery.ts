import { isMuted } from '@/platform/notifications/muted';
import type { Notifications } from '@/platform/notifications/types';
import { loadNightModule } from '../night-module';
import { sleepAlarmChannel } from './alarm-notification';

/** Whether an alarm will be heard, and if not, what keeps it. */
export type AlarmDeliveryStatus =
  | 'scheduled'
  | 'no-permission'
  | 'channel-blocked'
  | 'exact-permission'
  | 'volume-muted'
  | 'stale-owner'
  | 'failed';

/** What the person, or the phone by itself, may have switched off. */
export async function checkAlarmDelivery(
  service: Notifications,
  sounds: Iterable<string>,
): Promise<AlarmDeliveryStatus> {
  for (const sound of sounds) {
    if (await isMuted(service, sleepAlarmChannel(sound))) return 'channel-blocked';
  }
  const module = await loadNightModule();
  if ((await module?.exactAlarmStatusAsync()) !== 'granted') return 'exact-permission';
  return (await module?.alarmVolumeAsync())?.volume === 0 ? 'volume-muted' : 'scheduled';
}
