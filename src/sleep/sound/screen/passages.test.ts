/*
 * Covers how typed clock times are completed and how a sound is turned into something playable,
 * with a clip preferred to a recording.
 */
import { expect, test } from 'vitest';
import { formatClockInput, passageOf } from './passages';

// A string below "3" keeps its digits, so "031" becomes "03:1", while "312" first gets a zero in
// front.
test.each([
  { typed: '0', is: '0' },
  { typed: '031', is: '03:1' },
  { typed: '0312', is: '03:12' },
  { typed: '312', is: '03:12' },
  { typed: '03:1', is: '03:1' },
  { typed: '03:', is: '03:' },
  { typed: '7:05', is: '07:05' },
  { typed: '23:105', is: '23:10' },
  { typed: ' ב-06.40', is: '06:40' },
])('formats the input "$typed" as "$is"', ({ typed, is }) => {
  expect(formatClockInput(typed)).toBe(is);
});

const recording = {
  startedAt: '2026-03-02T21:00:00Z',
  endedAt: '2026-03-03T04:00:00Z',
  uri: 'all',
};

// Playback adds 4 s and is capped at 20 s: 3 + 4 = 7, but 40 + 4 = 44 becomes 20.
test.each([
  { what: 'a short sound', startAt: '2026-03-02T21:01:00Z', seconds: 3, heard: 7 },
  { what: 'a long sound', startAt: '2026-03-02T21:01:00Z', seconds: 40, heard: 20 },
])('plays $what for $heard seconds', ({ startAt, seconds, heard }) => {
  const sound = { startAt, durationSeconds: seconds, clipPath: null };
  expect(passageOf(sound, [recording])).toEqual({
    uri: 'all',
    part: { offsetSeconds: 60, seconds: heard },
  });
  expect(passageOf({ ...sound, clipPath: 'clip' }, [recording])).toEqual({ uri: 'clip' });
  expect(passageOf(sound, [])).toBeNull();
});
