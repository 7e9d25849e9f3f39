import { HOUR_MS } from '@/platform/time-units';
import { phoneMinuteOf } from '@/platform/zone-clock';
import { dateKeyOf, dayOfWeek, timeZoneOfPhone } from '@/store/days';
import { LONGEST_NIGHT_MS } from '../measure/activity-epochs';
import { alarmWindowFor } from './alarm-times';
import type { SleepAlarm } from './sleep-alarms';

/** When this alarm rings within the next day, in ms; null if it does not. */
function nextRing(alarm: SleepAlarm, now: number): number | null {
  const rings = alarm.enabled && alarmWindowFor(alarm, now, phoneMinuteOf)?.latestT;
  if (!rings) return null;
  const day = dayOfWeek(dateKeyOf(new Date(rings), timeZoneOfPhone()));
  return alarm.weekdays.includes(day) ? rings : null;
}

/** The alarm that ends a night which starts now; null if none rings within the longest possible night. */
export function nextAlarmForNight(alarms: readonly SleepAlarm[], now: number): SleepAlarm | null {
  const tonight = alarms.flatMap((alarm) => {
    const rings = nextRing(alarm, now);
    return rings !== null && rings <= now + LONGEST_NIGHT_MS ? [{ alarm, rings }] : [];
  });
  return tonight.sort((one, other) => one.rings - other.rings)[0]?.alarm ?? null;
}

/**
 * An alarm that is switched on, moved or given another window begins anew: how its last ring was
 * answered no longer counts. Its days and its sound change nothing.
 */
export function beginsAnew(before: SleepAlarm | undefined, after: SleepAlarm): boolean {
  const isSame =
    before?.enabled &&
    before.wakeTime === after.wakeTime &&
    before.windowMinutes === after.windowMinutes;
  return after.enabled && !isSame;
}

/**
 * Whether an alarm that begins anew takes the place of its ring and its snooze. One that is set for
 * later, or for tomorrow, still has to wake its sleeper now.
 */
export function replacesRing(alarm: SleepAlarm, now = Date.now()): boolean {
  const rings = nextRing(alarm, now);
  return rings !== null && rings <= now + HOUR_MS;
}
