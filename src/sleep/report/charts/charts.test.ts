/*
 * Checks the calculations behind the night charts: time marks, stage segments, cycle bands and
 * curve paths. The expected coordinates use a width of 274 with time running from right to left,
 * so a night starts at x 274 and ends at 0. Heights grow downwards, as in SVG.
 */
import { describe, expect, test } from 'vitest';
import { formatClock } from '@/i18n/format';
import { minuteOfDayInZone } from '@/store/days';
import { minute } from '@/testing/nights';
import { nightMotionCurvePaths } from './motion-curve';
import { buildCycleBands, buildSleepCurvePaths } from './sleep-curve';
import { buildSegments, buildTimeTicks } from './stage-segments';

const clock = (t: number) => formatClock(minuteOfDayInZone(new Date(t), 'Asia/Jerusalem'));

// The first night lasts from 23:10 to 07:05 local time and is marked every two hours. 00:00, 50
// minutes after the start, gets no mark, while 06:00, 65 minutes before the end, does.
test.each([
  { from: '2026-02-01T21:10Z', to: '2026-02-02T05:05Z', ticks: '02:00 04:00 06:00' },
  { from: '2026-02-01T20:00Z', to: '2026-02-02T08:00Z', ticks: '00:00 03:00 06:00' },
  { from: '2026-02-01T21:07Z', to: '2026-02-01T22:07Z', ticks: '23:15 23:30 23:45' },
  // The clock jumps from 02:00 to 03:00.
  { from: '2026-03-26T21:00Z', to: '2026-03-27T05:00Z', ticks: '04:00 06:00' },
  { from: '2026-02-01T21:00Z', to: '2026-02-01T21:00Z', ticks: '' },
])('a night from $from to $to is marked at $ticks', ({ from, to, ticks }) => {
  const marked = buildTimeTicks(Date.parse(from), Date.parse(to), clock);

  expect(marked.map(clock).join(' ')).toBe(ticks);
});

describe('the curve of the stages', () => {
  // The heights that `hypnogramLayout` gives the stages when the chart is 264 high.
  const rows = { awake: 46, rem: 46 + 142 / 3, light: 46 + 284 / 3, deep: 188 };
  const window = { startAt: minute(0), endAt: minute(10) };

  test('passes each stage in its middle, and breaks where nothing was measured', () => {
    // The minutes come unsorted. The later value for minute 3 wins, which joins minutes 2 to 4
    // into one light part; minute 12 and the invalid time fall away.
    const epochs = [
      { t: minute(7), stage: 'rem' as const },
      { t: minute(2), stage: 'light' as const },
      { t: minute(3), stage: 'awake' as const },
      // The minute was measured again.
      { t: minute(3) + 100, stage: 'light' as const },
      { t: minute(4), stage: 'deep' as const },
      { t: minute(12), stage: 'deep' as const },
      { t: Number.NaN, stage: 'deep' as const },
    ];
    const { segments, totalMinutes } = buildSegments(epochs, window);

    expect(segments.map(({ stage, from, to }) => `${stage} ${from}-${to}`)).toEqual([
      'gap 0-2',
      'light 2-4',
      'deep 4-5',
      'gap 5-7',
      'rem 7-8',
      'gap 8-10',
    ]);
    // A minute is 27.4 wide, so minute 2 lies at 274 - 54.8 = 219.2 and minute 3, the middle of
    // the light part, at 191.8. The bend reaches 0.38 of the 41.1 to the next middle: 191.8 -
    // 15.62 = 176.18.
    const first = 'M219.2 140.67L191.8 140.67C176.18 140.67 166.32 188 150.7 188L137 188';
    const second = 'M82.2 93.33L68.5 93.33L54.8 93.33';
    expect(buildSleepCurvePaths(segments, totalMinutes, 274, rows, 40)).toEqual([
      { line: first, area: `${first}L137 40L219.2 40Z` },
      { line: second, area: `${second}L54.8 40L82.2 40Z` },
    ]);
  });

  test('is one gap when there is a night but no measurement, and nothing without both', () => {
    expect(buildSegments([], window).segments).toEqual([{ stage: 'gap', from: 0, to: 10 }]);
    expect(buildSegments([], { startAt: 5, endAt: 5 })).toEqual({ segments: [], totalMinutes: 0 });
    expect(buildSleepCurvePaths([], 0, 274, rows, 40)).toEqual([]);
  });
});

test('cycles are cut to the night', () => {
  const cycle = (from: number, to: number) => ({ startT: minute(from), endT: minute(to) });
  // The first cycle loses its 20 minutes before the night. The third starts where the night ends
  // and, like the invalid one, gives no band.
  const cycles = [cycle(-20, 50), cycle(50, 100), cycle(100, 120), cycle(Number.NaN, 20)];

  expect(buildCycleBands(cycles, minute(0), minute(100), 274)).toEqual([
    { startX: 274, endX: 137, centerX: 205.5 },
    { startX: 137, endX: 0, centerX: 68.5 },
  ]);
});

test('the movement curve has a gap where a part was not measured completely', () => {
  const buckets = [
    { coverage: 1, movement: 0 },
    { coverage: 1, movement: 0.5 },
    { coverage: 0.5, movement: 0.2 },
    { coverage: 1, movement: 1.4 },
  ];
  // Movement 0 lies on the base at 96, and 0.5 halfway to the top, at 96 - 0.5 * 62 = 65. Movement
  // 1.4 is held at the top, 34.
  const first = 'M274 96L239.75 96C212.35 96 198.65 65 171.25 65L137 65';
  const last = 'M68.5 34L34.25 34L0 34';

  expect(nightMotionCurvePaths(buckets, 274, 34, 96)).toEqual([
    { line: first, area: `${first}L137 96L274 96Z` },
    { line: last, area: `${last}L0 96L68.5 96Z` },
  ]);
  // With top and base exchanged there is no height to draw in.
  expect(nightMotionCurvePaths(buckets, 274, 96, 34)).toEqual([]);
});
