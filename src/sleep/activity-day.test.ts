import { describe, expect, test } from 'vitest';
import { addDays } from '@/store/days';
import { emptyStore } from '@/testing/stores';
import {
  activityDateKeyOf,
  activityDayStart,
  learnWakeBoundary,
  readActivityDayBoundary,
} from './activity-day';
import { measuredNight } from './get-nights';
import { analyzeNight } from './measure/night-analysis';

const zone = 'Asia/Jerusalem';
const at = (time: string) => new Date(`${time}+02:00`);
const wokeAt = (time: string) => ({
  date: time.slice(0, 10),
  wokeAt: at(time).toISOString(),
  timezone: zone,
});

test.each([
  { wakes: [], wakeMinute: null },
  { wakes: ['2026-02-02T07:00', '2026-02-01T07:01'], wakeMinute: 421 },
  { wakes: ['2026-02-02T23:50', '2026-02-01T00:10'], wakeMinute: 0 },
  { wakes: ['2026-02-02T00:10', '2026-02-01T23:50'], wakeMinute: 0 },
  { wakes: ['2026-02-03T06:00', '2026-02-02T11:00', '2026-02-01T07:00'], wakeMinute: 420 },
])('learns wake minute $wakeMinute from wakes at $wakes', (row) => {
  expect(learnWakeBoundary(row.wakes.map(wokeAt), zone).wakeMinute).toBe(row.wakeMinute);
});

test('after a flight, the day still begins at the usual hour of the clock', () => {
  const there = 'Asia/Bangkok';
  const boundary = learnWakeBoundary([wokeAt('2026-02-01T07:00')], there);
  const morning = new Date('2026-02-03T08:00+07:00');
  expect(activityDateKeyOf(morning, there, boundary)).toBe('2026-02-03');
});

describe('activity day', () => {
  const boundary = { wakeMinute: 420, wakes: [wokeAt('2026-02-02T07:30')] };

  test.each([
    { instant: '2026-02-02T07:29', day: '2026-02-01' },
    { instant: '2026-02-02T07:30', day: '2026-02-02' },
    { instant: '2026-02-03T06:59', day: '2026-02-02' },
    { instant: '2026-02-03T07:00', day: '2026-02-03' },
  ])('$instant belongs to $day', ({ instant, day }) => {
    expect(activityDateKeyOf(at(instant), zone, boundary)).toBe(day);
  });

  test('begins at the recorded wake, or at the learned wake minute of the local clock', () => {
    expect(activityDayStart('2026-02-02', zone, boundary)).toEqual({
      instant: at('2026-02-02T07:30'),
      observed: true,
    });
    // Daylight saving time began at two that night.
    expect(activityDayStart('2026-03-27', zone, boundary)).toEqual({
      instant: new Date('2026-03-27T07:00:00+03:00'),
      observed: false,
    });
  });

  test('is the calendar day when no wake is known', () => {
    const unknown = { wakeMinute: null, wakes: [] };

    expect(activityDateKeyOf(at('2026-02-02T00:30'), zone, unknown)).toBe('2026-02-02');
    expect(activityDayStart('2026-02-02', zone, unknown)).toBeNull();
  });
});

test('learns only from nights that were measured well, or entered by hand', async () => {
  const store = await emptyStore();
  const today = '2026-02-10';
  const nights = [
    { daysAgo: -1, moves: true, source: 'sensor' },
    { daysAgo: 0, moves: false, source: 'sensor' },
    { daysAgo: 1, moves: false, source: 'manual' },
    { daysAgo: 46, moves: true, source: 'sensor' },
  ] as const;
  for (const { daysAgo, moves, source } of nights) {
    const date = addDays(today, -daysAgo);
    const startAt = at(`${date}T00:00`).getTime();
    const epochs = Array.from({ length: 7 * 60 }, (_, index) => ({
      t: startAt + index * 60_000,
      activity: moves && index < 5 ? 10 : 0,
    }));
    const analysis = analyzeNight(epochs, { startAt, endAt: startAt + 7 * 3_600_000 });
    if (!analysis) throw new Error('no night');
    const measured = { ownerId: 'dana', date, analysis, source, timezone: zone };
    await store.upsert('sleep_night', measuredNight(measured, null));
  }

  const boundary = await readActivityDayBoundary(store, 'dana', zone, at(`${today}T12:00`));

  expect(boundary.wakes.map(({ date }) => date)).toEqual(['2026-02-11', '2026-02-09']);
  expect(boundary.wakeMinute).toBe(420);
});
