/*
 * Checks the pure calculations behind an alarm: reading its time, finding the window of its next
 * ring, raising its volume and replacing its sound. The window cases use fixed instants and the
 * clock of one time zone, so they give the same result on a computer in another zone.
 */
import { expect, test } from 'vitest';
import { minuteOfDayInZone } from '@/store/days';
import { resolveAlarmSound } from './alarm-sounds';
import { alarmVolumeAt, alarmWindowFor, parseTimeOfDay } from './alarm-times';

// The hour may have one digit but the minute needs two: " 7:05 " is 7 * 60 + 5 = 425, while "7:5"
// is refused.
test.each([
  { text: ' 7:05 ', minutes: 425 },
  { text: '23:59', minutes: 1439 },
  { text: '24:00', minutes: null },
  { text: '7:5', minutes: null },
  { text: '07:60', minutes: null },
  { text: '7.05', minutes: null },
])('"$text" is minute $minutes', ({ text, minutes }) => {
  expect(parseTimeOfDay(text)).toBe(minutes);
});

// The clocks of Israel went from 02:00 to 03:00 on 27 March 2026, and back on 25 October.
test.each([
  { now: '2026-02-01T06:59:30+02:00', wakeTime: '07:00', rings: '2026-02-01T07:00:00+02:00' },
  { now: '2026-02-01T07:00:30+02:00', wakeTime: '07:00', rings: '2026-02-02T07:00:00+02:00' },
  { now: '2026-03-26T23:00:00+02:00', wakeTime: '07:00', rings: '2026-03-27T07:00:00+03:00' },
  { now: '2026-10-24T23:00:00+03:00', wakeTime: '07:00', rings: '2026-10-25T07:00:00+02:00' },
  { now: '2026-03-26T23:00:00+02:00', wakeTime: '02:30', rings: '2026-03-27T01:30:00+02:00' },
])('at $now an alarm for $wakeTime rings at $rings', ({ now, wakeTime, rings }) => {
  // From 23:00 on 26 March, 07:00 seems 480 minutes away, but the clock then shows 08:00, so the
  // drift of 60 minutes is taken off. For 02:30, which that night skips, the same correction leads
  // to 01:30.
  const window = alarmWindowFor({ wakeTime, windowMinutes: 30 }, Date.parse(now), (instant) =>
    minuteOfDayInZone(instant, 'Asia/Jerusalem'),
  );
  const latestT = Date.parse(rings);

  expect(window).toEqual({ earliestT: latestT - 30 * 60_000, latestT });
});

// Half of the fade gives 0.08 + 0.92 * 0.5 = 0.54. Past its end the share stays at 1, and a fade
// of 0 is answered before the division.
test.each([
  { elapsed: 0, fade: 15, volume: 0.08 },
  { elapsed: 7.5, fade: 15, volume: 0.54 },
  { elapsed: 20, fade: 15, volume: 1 },
  { elapsed: 5, fade: 0, volume: 1 },
])('$elapsed s into a fade of $fade s the volume is $volume', ({ elapsed, fade, volume }) => {
  expect(alarmVolumeAt(elapsed, fade)).toBeCloseTo(volume);
});

test('a retired or unknown sound is replaced by the default one', () => {
  expect(['bell', 'waves', ''].map(resolveAlarmSound)).toEqual(['bell', 'pulse', 'pulse']);
});
