/*
 * Groups step counts by the hour of a zoned day, and turns the groups into text and back. A key is
 * made from an instant, taken apart again, and finally given real start and end times. The hour is
 * the time passed since the start of the day and not the hour on the clock, so days of 23 or 25
 * hours need no special case.
 */
import { z } from 'zod';
import { HOUR_MS } from '@/platform/time-units';
import {
  type DateKey,
  endOfZonedDay,
  isDateKey,
  startOfZonedDay,
  zonedDayLengthHours,
} from '@/store/days';

/** Steps by "day#hour"; hour 0 is the first one of the zoned day. */
export type StepBuckets = Map<string, number>;

const stored = z.object({ v: z.literal(1), buckets: z.record(z.string(), z.unknown()) });

export function bucketAt(instant: Date, day: DateKey, timeZone: string): string {
  const passed = (instant.getTime() - startOfZonedDay(day, timeZone).getTime()) / HOUR_MS;
  // A day of 23 hours has 22 as its last hour, and one of 25 hours has 24.
  const lastHour = Math.ceil(zonedDayLengthHours(day, timeZone)) - 1;
  return `${day}#${Math.min(lastHour, Math.max(0, Math.floor(passed)))}`;
}

/** Null for an invalid key. */
export function parseBucketKey(key: string): { day: DateKey; hour: number } | null {
  const [day, hour] = key.split('#');
  return isDateKey(day) && /^\d+$/.test(hour ?? '') ? { day, hour: Number(hour) } : null;
}

export function periodOf({ day, hour }: { day: DateKey; hour: number }, timeZone: string) {
  const start = startOfZonedDay(day, timeZone).getTime() + hour * HOUR_MS;
  const dayEnd = endOfZonedDay(day, timeZone).getTime();
  return {
    startAt: new Date(Math.min(start, dayEnd)).toISOString(),
    endAt: new Date(Math.min(start + HOUR_MS, dayEnd)).toISOString(),
  };
}

export function toStored(buckets: StepBuckets): string {
  const updatedAt = new Date().toISOString();
  return JSON.stringify({ v: 1, buckets: Object.fromEntries(buckets), updatedAt });
}

/**
 * Broken JSON or a version other than 1 gives an empty map; an entry without a positive number is
 * dropped alone.
 */
export function fromStored(text: string | null): StepBuckets {
  try {
    const { buckets } = stored.parse(JSON.parse(text ?? ''));
    return new Map(
      Object.entries(buckets).flatMap(([key, steps]) =>
        typeof steps === 'number' && steps > 0 ? [[key, Math.round(steps)]] : [],
      ),
    );
  } catch {
    return new Map();
  }
}
