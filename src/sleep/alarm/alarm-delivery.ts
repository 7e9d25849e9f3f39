import { isMuted } from '@/platform/notifications/muted';
import { loadNightModule } from '../night-module';
import { sleepAlarmChannel } from './alarm-notification';

/** "scheduled" if the phone will ring, otherwise the reason why not. */
export type AlarmDeliveryStatus =
  | 'scheduled'
  | 'no-permission'
  | 'channel-blocked'
  | 'exact-permission'
  | 'volume-muted'
  | 'stale-owner'
  | 'failed';

/** Checks the phone's settings that silence an alarm: its channel, exact alarms, the alarm volume. */
export async function checkAlarmDelivery(sounds: Iterable<string>): Promise<AlarmDeliveryStatus> {
  for (const sound of sounds) {
    if (await isMuted(sleepAlarmChannel(sound))) return 'channel-blocked';
  }
  const module = await loadNightModule();
  if ((await module?.exactAlarmStatusAsync()) !== 'granted') return 'exact-permission';
  return (await module?.alarmVolumeAsync())?.volume === 0 ? 'volume-muted' : 'scheduled';
}
