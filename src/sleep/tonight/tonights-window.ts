import { minuteOfDayInZone } from '@/store/days';
import { alarmWindowFor } from '../alarm-times';
import type { RunningNight } from './tonight';

/** When the night's alarm may ring; null when it has none. */
export function tonightsWindow({ alarm, startedAt }: RunningNight, timeZone: string) {
  if (!alarm.enabled) return null;
  return alarmWindowFor(alarm, startedAt, (instant) => minuteOfDayInZone(instant, timeZone));
}
