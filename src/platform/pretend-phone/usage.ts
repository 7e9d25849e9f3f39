/*
 * Plays the part of the phone's usage statistics, based on a stored list of uses with a month of
 * sample data as its default. A read cuts the requested range into hours and splits each use over
 * them, so the rows and the total come from the same clipped minutes. The usage access permission
 * affects the reported status, not what a read returns.
 */
import { z } from 'zod';
import { HOUR_MS, MINUTE_MS } from '@/platform/time-units';
import type { OptionalModule } from '../optional-module';
import type { UsageStatistics } from '../usage-statistics/types';
import { has } from './equipment';
import { pastDays } from './past-days';
import { readPermission } from './permissions';
import { persistentState } from './persistent-state';
import { systemPages } from './system-pages';

/** An uninterrupted use of one application. `at` is in ms. */
const use = z.object({
  at: z.number(),
  minutes: z.number(),
  packageName: z.string(),
  appName: z.string(),
});
type Use = z.infer<typeof use>;

const messages = { packageName: 'app.example.messages', appName: 'הודעות' };
const videos = { packageName: 'app.example.videos', appName: 'סרטונים' };
const maps = { packageName: 'app.example.maps', appName: 'מפות' };

/**
 * The remainders vary the lengths by day within fixed limits: on day 3, the third use lasts 12 +
 * (15 % 17) = 27 minutes.
 */
const sampleMonth = () =>
  pastDays<Use>((at, day) => [
    { at: at(7), minutes: 8 + (day % 9), ...messages },
    { at: at(8), minutes: 10 + (day % 14), ...maps },
    { at: at(13), minutes: 12 + ((day * 5) % 17), ...messages },
    { at: at(21), minutes: 35 + ((day * 11) % 70), ...videos },
  ]);

const stored = persistentState('usage', z.array(use), sampleMonth());

function minutesWithin({ at, minutes }: Use, start: number, end: number): number {
  // Minutes that still lie in the future do not count yet.
  const until = Math.min(at + minutes * MINUTE_MS, end, Date.now());
  // A use at 10:50 for 20 minutes gives 10 minutes to the hour from 10:00 and 10 to the next. For
  // a use outside the hour the difference is negative, and becomes 0.
  return Math.max(0, until - Math.max(at, start)) / MINUTE_MS;
}

const screenTime: UsageStatistics = {
  getStatusAsync: async () => (readPermission('usage-access') === 'granted' ? 'granted' : 'ask'),
  async openUsageAccessSettingsAsync() {
    systemPages.open('usage-access');
    return 'usage-access';
  },
  openAppDetailsAsync: async () => systemPages.open('application-settings'),
  async readDayAsync(startMs, endMs) {
    // Hours are counted from `startMs`, not from the full hour. A range of 8.5 hours gives nine,
    // and the last one is cut off at `endMs` below.
    const hours = Array.from(
      { length: Math.ceil((endMs - startMs) / HOUR_MS) },
      (_, index) => startMs + index * HOUR_MS,
    );
    const rows = stored.get().flatMap((one) =>
      hours
        .map((hourStartMs) => ({
          hourStartMs,
          packageName: one.packageName,
          minutes: minutesWithin(one, hourStartMs, Math.min(hourStartMs + HOUR_MS, endMs)),
        }))
        .filter(({ minutes }) => minutes > 0),
    );
    // The caller's "now" has passed by the time this runs.
    const isToday = endMs > Date.now() - MINUTE_MS;
    return {
      totalMinutes: rows.reduce((sum, { minutes }) => sum + minutes, 0),
      source: rows.length > 0 || isToday ? 'events' : 'none',
      apps: stored.get().map(({ packageName, appName }) => ({ packageName, appName })),
      rows,
    };
  },
};

export const usageStatisticsService: OptionalModule<UsageStatistics> = {
  load: async () => (has('OvraScreenTime') ? screenTime : null),
};

/** Adds use of other applications. */
export const usage = {
  use: (use: Use) => stored.set([...stored.get(), use]),
  forget: () => stored.set([]),
};
