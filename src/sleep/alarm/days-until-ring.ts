import { parseTimeOfDay } from './alarm-times';

const WEEK = [0, 1, 2, 3, 4, 5, 6, 7];

/**
 * On which day from now an alarm rings next: 0 is today. The phone rings by its own clock, and stays
 * silent until the instant `silentUntil`, in ms, when somebody was woken before.
 */
export function daysUntilRing(
  alarm: { wakeTime: string; weekdays: readonly number[] },
  now: Date,
  silentUntil = 0,
): number | null {
  const minutes = parseTimeOfDay(alarm.wakeTime);
  if (minutes === null) return null;
  const [year, month, today] = [now.getFullYear(), now.getMonth(), now.getDate()];
  const rings = (day: number) => {
    const ringsAt = new Date(year, month, today + day, 0, minutes);
    return alarm.weekdays.includes(ringsAt.getDay()) && ringsAt.getTime() >= silentUntil;
  };
  const isToCome = minutes > now.getHours() * 60 + now.getMinutes();
  return (isToCome ? WEEK : WEEK.slice(1)).find(rings) ?? null;
}
