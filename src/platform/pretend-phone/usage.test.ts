/*
 * Reads eight hours without any use, and expects `events` if they ended 5 ms ago, within the
 * minute that counts as today, but `none` after 30 hours.
 */
import { expect, test } from 'vitest';
import { HOUR_MS } from '@/platform/time-units';
import { usage, usageStatisticsService } from './usage';

test.each([
  { day: 'today', endedAgo: 5, source: 'events' },
  { day: 'a past day', endedAgo: 30 * HOUR_MS, source: 'none' },
])('without any use, $day has the source $source', async ({ endedAgo, source }) => {
  usage.forget();
  const end = Date.now() - endedAgo;
  const phone = await usageStatisticsService.load();
  expect(await phone?.readDayAsync(end - 8 * HOUR_MS, end)).toMatchObject({ source, rows: [] });
});
