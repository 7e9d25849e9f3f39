import { z } from 'zod';
import { HOUR_MS, MINUTE_MS } from '@/platform/time-units';

/** `minutes` may have a fraction. */
export type HourOfUse = { hourStartMs: number; minutes: number };
export type AppUse = { packageName: string; appName: string; minutes: number };
export type UsageRow = { hourStartMs: number; packageName: string; minutes: number };

export type UsageDay = {
  startMs: number;
  /** Exclusive. */
  endMs: number;
  totalMinutes: number;
  source: 'events';
  /** Only hours with use, the earliest first. */
  byHour: HourOfUse[];
  /** The longest use first. */
  byApp: AppUse[];
};

const nativeUsageDay = z.object({
  totalMinutes: z.number().nonnegative(),
  source: z.literal('events'),
  apps: z.array(z.unknown()),
  rows: z.array(z.unknown()),
});
const namedApp = z.object({ packageName: z.string(), appName: z.string() });
const usedHour = z.object({
  hourStartMs: z.number().nonnegative(),
  packageName: z.string().regex(/\S/),
  minutes: z.number().positive(),
});

/** Parses the valid entries and drops the others. */
function parseValid<T>(schema: z.ZodType<T>, entries: readonly unknown[]): T[] {
  return entries.flatMap((entry) => {
    const { success, data } = schema.safeParse(entry);
    return success ? [data] : [];
  });
}

/** Minutes of the hour that have passed by the end of the window. */
const passedMinutes = (hourStartMs: number, endMs: number) =>
  Math.min(60, (endMs - hourStartMs) / MINUTE_MS);

/** Minutes by hour and application. Of two rows for the same, the longer one counts. */
function groupByHour(rows: readonly UsageRow[], startMs: number, endMs: number) {
  const hours = new Map<number, Map<string, number>>();
  for (const { hourStartMs, packageName, minutes } of rows) {
    const isInWindow = startMs <= hourStartMs && hourStartMs < endMs;
    if (!isInWindow || (hourStartMs - startMs) % HOUR_MS !== 0) continue;
    const apps = hours.get(hourStartMs) ?? new Map<string, number>();
    const longest = Math.max(
      apps.get(packageName) ?? 0,
      Math.min(minutes, passedMinutes(hourStartMs, endMs)),
    );
    hours.set(hourStartMs, apps.set(packageName, longest));
  }
  return [...hours].sort(([a], [b]) => a - b);
}

const sum = (values: Iterable<number>) => [...values].reduce((total, value) => total + value, 0);

/**
 * Parses the phone's record of a window. Null if it is invalid, or if it has a total but no valid
 * row.
 */
export function readUsage(
  record: unknown,
  startMs: number,
  endMs: number,
): { day: UsageDay; rows: UsageRow[] } | null {
  const { data } = nativeUsageDay.safeParse(record);
  if (!data) return null;
  const hours = groupByHour(parseValid(usedHour, data.rows), startMs, endMs);
  if (hours.length === 0 && data.totalMinutes > 0) return null;

  const byHour: HourOfUse[] = [];
  const rows: UsageRow[] = [];
  const totals = new Map<string, number>();
  for (const [hourStartMs, apps] of hours) {
    const used = sum(apps.values());
    const available = passedMinutes(hourStartMs, endMs);
    const isTooMuch = used > available;
    byHour.push({ hourStartMs, minutes: isTooMuch ? available : used });
    for (const [packageName, recorded] of apps) {
      const minutes = isTooMuch ? (recorded * available) / used : recorded;
      rows.push({ hourStartMs, packageName, minutes });
      totals.set(packageName, (totals.get(packageName) ?? 0) + minutes);
    }
  }

  const names = new Map(
    parseValid(namedApp, data.apps).map(({ packageName, appName }) => [
      packageName,
      appName.trim(),
    ]),
  );
  const byApp = [...totals]
    .map(([packageName, minutes]) => ({
      packageName,
      appName: names.get(packageName) || packageName,
      minutes,
    }))
    .sort((a, b) => b.minutes - a.minutes || a.packageName.localeCompare(b.packageName));
  const totalMinutes = sum(byHour.map(({ minutes }) => minutes));
  return { day: { startMs, endMs, totalMinutes, source: 'events', byHour, byApp }, rows };
}
