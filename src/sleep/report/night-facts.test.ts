import { expect, test } from 'vitest';
import { audioSpan, isRecordingPartial } from './night-facts';

const BEGIN = Date.parse('2026-03-02T21:00:00Z');
const at = (seconds: number) => new Date(BEGIN + seconds * 1000).toISOString();
const recorded = (from: number, to: number) => ({ startedAt: at(from), endedAt: at(to) });
const HOUR = 3600;
const night = { startedAt: BEGIN, endedAt: BEGIN + 8 * HOUR * 1000 };

test.each([
  { what: 'begins after five minutes', recordings: [recorded(300, 8 * HOUR)], is: false },
  { what: 'begins later', recordings: [recorded(300.001, 8 * HOUR)], is: true },
  { what: 'ends 90 seconds early', recordings: [recorded(0, 8 * HOUR - 90)], is: false },
  { what: 'ends earlier', recordings: [recorded(0, 8 * HOUR - 90.001)], is: true },
  {
    what: 'pauses for 15 seconds',
    recordings: [recorded(0, HOUR), recorded(HOUR + 15, 8 * HOUR)],
    is: false,
  },
  {
    what: 'pauses for longer',
    recordings: [recorded(0, HOUR), recorded(HOUR + 15.001, 8 * HOUR)],
    is: true,
  },
  { what: 'has an unknown length', recordings: [recorded(HOUR, HOUR)], is: false },
])('a recording that $what covers a part of the night only: $is', ({ recordings, is }) => {
  expect(isRecordingPartial(recordings, night)).toBe(is);
});

test.each([
  {
    what: 'sounds and recordings',
    sounds: [{ startAt: at(50), endAt: at(90) }],
    recordings: [recorded(60, 80)],
    span: [50, 90],
  },
  { what: 'a recording without a known length', recordings: [recorded(60, 60)], span: [60, 60] },
  { what: 'nothing', span: null },
])('without a night, $what are drawn over $span', ({ sounds = [], recordings = [], span }) => {
  const found = audioSpan({ night: null, sounds, recordings });
  expect(found && [found.startedAt, found.endedAt].map((ms) => (ms - BEGIN) / 1000)).toEqual(span);
});
