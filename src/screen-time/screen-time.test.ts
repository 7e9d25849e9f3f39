import { beforeEach, describe, expect, test, vi } from 'vitest';
import {
  openScreenTimeSettings,
  recheckScreenTimePermission,
} from '@/permissions/screen-time-permission';
import { HOUR_MS } from '@/platform/time-units';
import { usageStatistics } from '@/platform/usage-statistics';
import type { UsageStatistics } from '@/platform/usage-statistics/types';
import { getScreenTimeDay, getScreenTimeHistory, peakScreenTimeHour } from './screen-time-day';
import { readUsage } from './usage-day';
import { readHourlyUsage, readScreenTimeDay } from './usage-statistics';

const timeZone = 'Asia/Jerusalem';
const midnight = Date.parse('2026-03-09T22:00:00Z');

const row = (hour: number, packageName: string, minutes: number) => ({
  hourStartMs: midnight + hour * HOUR_MS,
  packageName,
  minutes,
});
const record = (rows: object[], totalMinutes = 1) => ({
  totalMinutes,
  source: 'events',
  apps: [{ packageName: 'maps', appName: ' מפות ' }],
  rows,
});

describe('a record of use', () => {
  test.each([
    { what: 'two rows for the same hour', rows: [row(0, 'a', 20), row(0, 'a', 35)], minutes: [35] },
    { what: 'more than an hour', rows: [row(0, 'a', 70)], minutes: [60] },
    { what: 'more than has passed', rows: [row(2, 'a', 40)], minutes: [12] },
    {
      what: 'more than an hour in total',
      rows: [row(0, 'a', 50), row(0, 'b', 30)],
      minutes: [37.5, 22.5],
    },
    {
      what: 'invalid rows',
      rows: [row(0, 'a', 5), row(0.5, 'a', 9), row(-1, 'a', 9), row(3, 'a', 9), row(1, ' ', 9), {}],
      minutes: [5],
    },
  ])('with $what is read as $minutes minutes', ({ rows, minutes }) => {
    const usage = readUsage(record(rows), midnight, midnight + 2.2 * HOUR_MS);
    expect(usage?.rows.map((used) => used.minutes)).toEqual(minutes);
    expect(usage?.day.byApp.map((used) => used.minutes)).toEqual(minutes);
    expect(usage?.day.totalMinutes).toBe(minutes.reduce((sum, value) => sum + value));
  });

  test('without valid rows is accepted only with a total of zero', () => {
    const read = (found: unknown) => readUsage(found, midnight, midnight + HOUR_MS);
    expect(read(record([], 0))?.day.totalMinutes).toBe(0);
    expect(read(record([], 5))).toBeNull();
    expect(read({ ...record([row(0, 'a', 5)]), source: 'guess' })).toBeNull();
    expect(read(undefined)).toBeNull();
  });
});

const module = {
  getStatusAsync: vi.fn<UsageStatistics['getStatusAsync']>(),
  openUsageAccessSettingsAsync: vi.fn<UsageStatistics['openUsageAccessSettingsAsync']>(),
  openAppDetailsAsync: vi.fn<UsageStatistics['openAppDetailsAsync']>(),
  readDayAsync: vi.fn<UsageStatistics['readDayAsync']>(),
} satisfies UsageStatistics;

beforeEach(() => {
  vi.resetAllMocks();
  vi.spyOn(usageStatistics, 'load').mockResolvedValue(module);
  module.getStatusAsync.mockResolvedValue('granted');
  module.readDayAsync.mockResolvedValue(record([row(9, 'maps', 42), row(8, 'app.b', 42)]));
});

test('reads all hours of a day so far, and the names of the applications', async () => {
  const now = new Date('2026-03-10T12:30:00Z');
  const today = await getScreenTimeDay('2026-03-10', timeZone, now);
  expect(today).toMatchObject({ status: 'ready', source: 'events', totalMinutes: 84 });
  expect(today.hours).toHaveLength(15);
  expect(today.apps.map(({ appName }) => appName)).toEqual(['app.b', 'מפות']);
  expect(peakScreenTimeHour(today)?.hourStartMs).toBe(midnight + 8 * HOUR_MS);
  expect(await getScreenTimeDay('2026-03-11', timeZone, now)).toMatchObject({ status: 'no-data' });

  // The clocks move on 27 March.
  module.readDayAsync.mockResolvedValue(record([], 0));
  const short = await getScreenTimeDay('2026-03-27', timeZone, new Date('2026-04-01'));
  expect(short.hours).toHaveLength(23);
  expect(peakScreenTimeHour(short)).toBeNull();
});

test('leaves days without a measurement out of the average', async () => {
  module.readDayAsync.mockImplementation(async (startMs) => {
    const day = new Date(startMs + 12 * HOUR_MS).getUTCDate();
    const minutes = day === 8 ? 30 : 45;
    const used = { hourStartMs: startMs, packageName: 'maps', minutes };
    return day < 8 || day > 9 ? null : record([used]);
  });
  const history = await getScreenTimeHistory(
    '2026-03-10',
    7,
    timeZone,
    new Date('2026-03-10T12:00Z'),
  );
  expect(history).toMatchObject({
    from: '2026-03-04',
    to: '2026-03-10',
    measuredDays: 2,
    totalMinutes: 75,
    averageMinutes: 38,
  });
});

test.each([
  { status: 'ask', day: 'permission-required' },
  { status: 'later', day: 'unavailable' },
])('reads nothing with the permission "$status"', async ({ status, day }) => {
  module.getStatusAsync.mockResolvedValue(status);
  const { days, totalMinutes } = await getScreenTimeHistory('2026-03-10', 2, timeZone);
  expect(days.map((one) => one.status)).toEqual([day, day]);
  expect(totalMinutes).toBeNull();
  expect(module.readDayAsync).not.toHaveBeenCalled();
});

test('reads windows of at most 26 hours', async () => {
  expect(await readScreenTimeDay(0, 93_600_001)).toBeNull();
  expect(await readScreenTimeDay(5, 5)).toBeNull();
  expect(await readScreenTimeDay(-1, 5)).toBeNull();
  expect(module.readDayAsync).not.toHaveBeenCalled();
  await readScreenTimeDay(0, 93_600_000);
  expect(module.readDayAsync).toHaveBeenCalledOnce();
  const rows = await readHourlyUsage(midnight, midnight + 12 * HOUR_MS);
  expect(rows).toEqual([row(8, 'app.b', 42), row(9, 'maps', 42)]);
});

test('checks a missing permission three times', async () => {
  vi.useFakeTimers();
  module.getStatusAsync.mockResolvedValue('ask');
  const permission = recheckScreenTimePermission();
  await vi.advanceTimersByTimeAsync(1000);
  vi.useRealTimers();
  expect(await permission).toBe('ask');
  expect(module.getStatusAsync).toHaveBeenCalledTimes(3);
});

test.each([
  { answer: undefined, page: 'usage-access' },
  { answer: 'app-details', page: 'app-details' },
  { answer: 'home', page: 'unavailable' },
])('returns the opened page $page when the phone answers $answer', async ({ answer, page }) => {
  module.openUsageAccessSettingsAsync.mockResolvedValue(answer);
  expect(await openScreenTimeSettings()).toBe(page);
});
