import { dateKeyOf, dayOfWeek } from '@/store/days';
import { alarmWindowFor } from '../alarm-times';
import type { SleepAlarm } from './sleep-alarms';

/** What rings later than this does not end the night that begins now. */
const LONGEST_NIGHT_MS = 57_600_000;

/** The alarm that ends a night which starts now; `clockMinuteOf` reads the owner's clock. */
export function nextAlarmForNight(
  alarms: readonly SleepAlarm[],
  now: number,
  timeZone: string,
  clockMinuteOf: (instant: Date) => number,
): SleepAlarm | null {
  const tonight = alarms.flatMap((alarm) => {
    const rings = alarm.enabled && alarmWindowFor(alarm, now, clockMinuteOf)?.latestT;
    if (!rings || rings > now + LONGEST_NIGHT_MS) return [];
    const weekday = dayOfWeek(dateKeyOf(new Date(rings), timeZone));
    return alarm.weekdays.includes(weekday) ? [{ alarm, rings }] : [];
  });
  return tonight.sort((one, other) => one.rings - other.rings)[0]?.alarm ?? null;
}
