import { phoneMinuteOf } from '@/platform/zone-clock';
import { alarmWindowFor } from '../alarm/alarm-times';
import type { RunningNight } from './tonight';

/** The window in which the alarm of this night may ring; null if the alarm is off. */
export function tonightWindow({
  alarm,
  alarmChosenAt,
}: Pick<RunningNight, 'alarm' | 'alarmChosenAt'>) {
  if (!alarm.enabled) return null;
  return alarmWindowFor(alarm, alarmChosenAt, phoneMinuteOf);
}
