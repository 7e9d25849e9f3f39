/*
 * Checks the search for an instant and for a clock time in recordings that adjoin, leave a gap or
 * have no length.
 */
import { expect, test } from 'vitest';
import { recordingAtClock, recordingAtInstant } from './recording-position';

const recording = (startedAt: string, endedAt: string) => ({
  startedAt: `2026-02-${startedAt}Z`,
  endedAt: `2026-02-${endedAt}Z`,
});
/**
 * Starts in mid-minute: 23:58 is found at the very start, and 23:59 comes 30 s later.
 */
const first = recording('01T23:58:30', '02T00:30:00');
const second = recording('02T00:30:00', '02T06:00:00');
/**
 * Has no length, so neither an instant nor a clock time can lie in it.
 */
const unending = recording('02T07:10:30', '02T07:10:30');
const recordings = [first, second, unending];

/** A clock that is set back by an hour at three. */
const clockOf = (instant: number) =>
  new Date(instant - (instant >= Date.parse('2026-02-02T03:00Z') ? 3_600_000 : 0))
    .toISOString()
    .slice(11, 16);

// The start belongs to a recording and the end doesn't, so 00:30 falls in the second one alone.
test.each([
  { at: '2026-02-01T23:58:30Z', found: first, offsetSeconds: 0 },
  { at: '2026-02-02T00:30:00Z', found: second, offsetSeconds: 0 },
  { at: '2026-02-02T06:00:00Z', found: null },
  { at: '2026-02-02T07:10:30Z', found: null },
  { at: 'no instant', found: null },
])('finds the instant $at at $offsetSeconds s', ({ at, found, offsetSeconds }) => {
  expect(recordingAtInstant(recordings, Date.parse(at))).toEqual(
    found && { recording: found, offsetSeconds },
  );
});

// 02:30 is shown twice because of the change, and the first time counts: 2 h, or 7200 s. 04:00 is
// first shown at 05:00 UTC, 4.5 h or 16,200 s after the second recording began.
test.each([
  { clock: '23:58', found: first, offsetSeconds: 0 },
  { clock: '23:59', found: first, offsetSeconds: 30 },
  { clock: '00:30', found: second, offsetSeconds: 0 },
  { clock: '02:30', found: second, offsetSeconds: 7200 },
  { clock: '04:00', found: second, offsetSeconds: 16_200 },
  { clock: '05:30', found: null },
  { clock: '06:10', found: null },
  { clock: '4:00', found: null },
  { clock: '24:00', found: null },
])('finds the clock time $clock at $offsetSeconds s', ({ clock, found, offsetSeconds }) => {
  expect(recordingAtClock(recordings, clock, clockOf)).toEqual(
    found && { recording: found, offsetSeconds },
  );
});

test('finds nothing in a recording longer than 16 hours', () => {
  // One second over 16 hours.
  const endless = recording('01T12:00:00', '02T04:00:01');
  expect(recordingAtClock([endless], '12:00', clockOf)).toBeNull();
});
