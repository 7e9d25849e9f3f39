import { expect, test } from 'vitest';
import { suggestBedtimes } from './wake-moment';

test('suggests bedtimes a quarter of an hour before whole sleep cycles', () => {
  const bedtimes = suggestBedtimes(Date.parse('2026-02-02T07:00Z'));
  expect(bedtimes.map(({ bedtimeT }) => new Date(bedtimeT).toISOString().slice(11, 16))).toEqual([
    '21:45',
    '23:15',
    '00:45',
  ]);
  expect(bedtimes[0]).toMatchObject({ cycles: 6, sleepMinutes: 540 });
});
