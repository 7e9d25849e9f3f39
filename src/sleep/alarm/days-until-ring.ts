import { parseTimeOfDay } from './alarm-times';

const WEEK = [0, 1, 2, 3, 4, 5, 6, 7];

/** On which day from now an alarm rings next: 0 is today. The phone rings by its own clock. */
export function daysUntilRing(
  alarm: { wakeTime: string; weekdays: readonly number[] },
  now: Date,
): number | null {
  const minutes = parseTimeOfDay(alarm.wakeTime);
  if (minutes === null) return null;
  const isToCome = minutes > now.getHours() * 60 + now.getMinutes();
  const days = isToCome ? WEEK : WEEK.slice(1);
  return days.find((day) => alarm.weekdays.includes((now.getDay() + day) % 7)) ?? null;
}
