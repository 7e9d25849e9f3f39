import {
  getScreenTimePermission,
  type ScreenTimePermission,
} from '@/permissions/screen-time-permission';
import { HOUR_MS } from '@/platform/time-units';
import { addDays, type DateKey, endOfZonedDay, startOfZonedDay } from '@/store/days';
import type { AppUse, HourOfUse, UsageDay } from './usage-day';
import { readScreenTimeDay } from './usage-statistics';

const DAYS_AT_ONCE = 3;

type Unmeasured = 'no-data' | 'error' | 'permission-required' | 'unavailable';

/** The use of one day. `totalMinutes` is null, not zero, for a day without a measurement. */
export type ScreenTimeDay = { date: DateKey } & (
  | {
      status: 'ready';
      totalMinutes: number;
      source: UsageDay['source'];
      /** All hours of the day so far, including those without use. */
      hours: HourOfUse[];
      apps: AppUse[];
    }
  | { status: Unmeasured; totalMinutes: null; source: null; hours: null; apps: AppUse[] }
);

export type ScreenTimeHistory = {
  from: DateKey | '';
  to: DateKey | '';
  days: ScreenTimeDay[];
  measuredDays: number;
  totalMinutes: number | null;
  averageMinutes: number | null;
};

const emptyDay = (date: DateKey, status: Unmeasured): ScreenTimeDay => ({
  date,
  status,
  totalMinutes: null,
  source: null,
  hours: null,
  apps: [],
});

const withoutPermission = (date: DateKey, permission: Exclude<ScreenTimePermission, 'granted'>) =>
  emptyDay(date, permission === 'ask' ? 'permission-required' : 'unavailable');

/** Builds a day from the phone's record, with a row for every hour up to `endMs`. */
export function presentScreenTimeDay(
  date: DateKey,
  startMs: number,
  endMs: number,
  usage: UsageDay | null,
): ScreenTimeDay {
  if (!usage) return emptyDay(date, 'no-data');
  const minutesAt = new Map(usage.byHour.map(({ hourStartMs, minutes }) => [hourStartMs, minutes]));
  const hours: HourOfUse[] = [];
  for (let hourStartMs = startMs; hourStartMs < endMs; hourStartMs += HOUR_MS) {
    hours.push({ hourStartMs, minutes: minutesAt.get(hourStartMs) ?? 0 });
  }
  return {
    date,
    status: 'ready',
    totalMinutes: usage.totalMinutes,
    source: usage.source,
    hours,
    apps: [...usage.byApp].sort(
      (a, b) => b.minutes - a.minutes || a.appName.localeCompare(b.appName),
    ),
  };
}

async function readDay(date: DateKey, timeZone: string, now: Date): Promise<ScreenTimeDay> {
  const start = startOfZonedDay(date, timeZone).getTime();
  const end = Math.min(endOfZonedDay(date, timeZone).getTime(), now.getTime());
  if (end <= start) return emptyDay(date, 'no-data');
  const usage = await readScreenTimeDay(start, end);
  try {
    return presentScreenTimeDay(date, start, end, usage);
  } catch {
    return emptyDay(date, 'error');
  }
}

export async function getScreenTimeDay(
  date: DateKey,
  timeZone: string,
  now = new Date(),
): Promise<ScreenTimeDay> {
  const permission = await getScreenTimePermission();
  return permission === 'granted'
    ? readDay(date, timeZone, now)
    : withoutPermission(date, permission);
}

/** The days that end with `today`, the oldest first. */
export async function getScreenTimeHistory(
  today: DateKey,
  days: number,
  timeZone: string,
  now = new Date(),
): Promise<ScreenTimeHistory> {
  const dates = Array.from({ length: days }, (_, index) => addDays(today, index - days + 1));
  const permission = await getScreenTimePermission();
  if (permission !== 'granted') {
    return summarizeScreenTimeHistory(dates.map((date) => withoutPermission(date, permission)));
  }
  const read: ScreenTimeDay[] = [];
  while (read.length < dates.length) {
    const next = dates.slice(read.length, read.length + DAYS_AT_ONCE);
    read.push(...(await Promise.all(next.map((date) => readDay(date, timeZone, now)))));
  }
  return summarizeScreenTimeHistory(read);
}

export function summarizeScreenTimeHistory(days: ScreenTimeDay[]): ScreenTimeHistory {
  const measured = days.flatMap((day) => (day.status === 'ready' ? [day.totalMinutes] : []));
  const total = measured.reduce((sum, minutes) => sum + minutes, 0);
  const hasData = measured.length > 0;
  return {
    from: days[0]?.date ?? '',
    to: days.at(-1)?.date ?? '',
    days,
    measuredDays: measured.length,
    totalMinutes: hasData ? total : null,
    averageMinutes: hasData ? Math.round(total / measured.length) : null,
  };
}

/** The hour with the longest use, the earliest of equal ones. Null on a day without use. */
export function peakScreenTimeHour(day: ScreenTimeDay): HourOfUse | null {
  let peak: HourOfUse | null = null;
  for (const hour of day.hours ?? []) {
    if (hour.minutes > (peak?.minutes ?? 0)) peak = hour;
  }
  return peak;
}
