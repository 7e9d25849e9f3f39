import { MINUTE_MS } from '@/platform/time-units';
import type { ActivityEpoch } from '@/sleep/measure/activity-epochs';

export const BEDTIME = Date.UTC(2026, 1, 1, 21);

/** The start of a minute of the night, counted from bedtime. */
export const minute = (index: number) => BEDTIME + index * MINUTE_MS;

/** A night minute by minute: quiet sleep, but for the activities given by minute. */
export function night(minutes: number, activities: Record<number, number> = {}): ActivityEpoch[] {
  return Array.from({ length: minutes }, (_, index) => ({
    t: minute(index),
    activity: activities[index] ?? 0,
  }));
}

export const without = (epochs: ActivityEpoch[], from: number, count: number) =>
  epochs.filter(({ t }) => t < minute(from) || t >= minute(from + count));

/** Enough movement for the night to be analysed, without an awakening. */
export const BELIEVABLE = { 5: 8, 6: 8, 7: 8 };

/** A night that starts at minute `begin`. Without `turns` there is no movement, as on a table. */
export const laterNight = (begin: number, minutes: number, turns = true) =>
  night(begin + minutes, turns ? { [begin + 5]: 8, [begin + 6]: 8, [begin + 7]: 8 } : {}).slice(
    begin,
  );
