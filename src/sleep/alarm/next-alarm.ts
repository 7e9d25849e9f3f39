import { phoneMinuteOf } from '@/platform/zone-clock';
import { dateKeyOf, dayOfWeek, timeZoneOfPhone } from '@/store/days';
import { LONGEST_NIGHT_MS } from '../tonight/record/time-of-getting-up';
import { alarmWindowFor } from './alarm-times';
import type { SleepAlarm } from './sleep-alarms';

/** The alarm that ends a night which starts now; null if none rings within the longest possible night. */
export function nextAlarmForNight(alarms: readonly SleepAlarm[], now: number): SleepAlarm | null {
  const tonight = alarms.flatMap((alarm) => {
    const rings = alarm.enabled && alarmWindowFor(alarm, now, phoneMinuteOf)?.latestT;
    if (!rings || rings > now + LONGEST_NIGHT_MS) return [];
    const day = dayOfWeek(dateKeyOf(new Date(rings), timeZoneOfPhone()));
    return alarm.weekdays.includes(day) ? [{ alarm, rings }] : [];
  });
  return tonight.sort((one, other) => one.rings - other.rings)[0]?.alarm ?? null;
}
