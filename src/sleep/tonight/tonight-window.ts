import { phoneMinuteOf } from '@/platform/zone-clock';
import { alarmWindowFor } from '../alarm/alarm-times';
import type { RunningNight } from './tonight';

/** When the night's alarm may ring; null when it has none. */
export function tonightWindow({
  alarm,
  alarmChosenAt,
}: Pick<RunningNight, 'alarm' | 'alarmChosenAt'>) {
  if (!alarm.enabled) return null;
  return alarmWindowFor(alarm, alarmChosenAt, phoneMinuteOf);
}
