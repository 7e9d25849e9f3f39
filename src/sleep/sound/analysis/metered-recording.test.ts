/*
 * Runs the recording analysis against meters made from synthetic readings, so that no audio is
 * decoded. A meter answers each requested range with a flat list of times and levels; the analysis
 * reads these chunks in order and stops at the first reading it cannot accept. The tests then
 * check how far the report reaches, whether it counts as complete, and when there is none at all.
 */
import { describe, expect, test, vi } from 'vitest';
import { MINUTE_MS } from '@/platform/time-units';
import { readings } from '@/testing/sounds';
import type { SoundFrame } from '../night-audio';
import {
  analyzeMeteredRecording,
  analyzeMeteredRecordingReport,
  type Meter,
} from './metered-recording';

/** Breathing every four seconds, with snores in the third minute. */
const sleeper = (t: number) => {
  const isSnoring = t >= 2 * MINUTE_MS && t < 3 * MINUTE_MS && t % 4000 < 1000;
  return isSnoring ? -25 : -60 + 5 * Math.sin((Math.PI * t) / 2000);
};

const meterOf =
  (frames: SoundFrame[]): Meter =>
  async (fromMs, toMs) =>
    frames.filter(({ t }) => t >= fromMs && t < toMs).flatMap(({ t, db }) => [t, db]);

const tenMinutes = readings(0, 600, sleeper);

test('reads a long recording in chunks of half an hour', async () => {
  const meter = vi.fn(meterOf(readings(0, 45 * 60, sleeper)));
  const report = await analyzeMeteredRecordingReport(45 * MINUTE_MS, meter);

  // The second chunk is cut at the duration, so the meter is not asked for audio past the end.
  expect(meter.mock.calls).toEqual([
    [0, 30 * MINUTE_MS],
    [30 * MINUTE_MS, 45 * MINUTE_MS],
  ]);
  expect(report).toMatchObject({
    status: 'complete',
    analyzedRanges: [{ startMs: 0, endMs: 45 * MINUTE_MS }],
  });
  // One snore every 4 s over the 60 s of the third minute makes 15.
  expect(report?.events.filter(({ kind }) => kind === 'snore')).toHaveLength(15);
  // A minute is closed by the first reading 60 s after its start, and the last one only by the
  // report.
  expect(report?.acousticRhythmWindows).toHaveLength(45);
});

describe('a recording', () => {
  // Readings are 100 ms apart, so index 3001 is the one at 300,100 ms.
  const changed = (index: number, change: Partial<SoundFrame>) =>
    tenMinutes.map((frame, at) => (at === index ? { ...frame, ...change } : frame));
  const without = (from: number, to: number) => tenMinutes.filter(({ t }) => t < from || t >= to);
  const toTheEnd = { status: 'complete', endMs: 10 * MINUTE_MS };

  // The limits are inclusive: a first reading at 10,000 ms and a gap of exactly 1,000 ms still
  // pass. A range ends 100 ms after the last accepted reading, so a fault right after 300,000 ms
  // gives 300,100.
  test.each([
    { that: 'begins in time', frames: without(0, 10_000), heard: { ...toTheEnd, startMs: 10_000 } },
    {
      that: 'begins late',
      frames: without(0, 10_100),
      heard: { status: 'partial', startMs: 10_100, endMs: 10 * MINUTE_MS },
    },
    {
      that: 'stops early',
      frames: without(589_000, 600_000),
      heard: { status: 'partial', startMs: 0, endMs: 589_000 },
    },
    {
      that: 'has a short gap',
      frames: without(300_100, 301_000),
      heard: { ...toTheEnd, startMs: 0 },
    },
    {
      that: 'has a long gap',
      frames: without(300_100, 301_100),
      heard: { status: 'partial', startMs: 0, endMs: 300_100 },
    },
    {
      that: 'repeats a time',
      frames: changed(3001, { t: 300_000 }),
      heard: { status: 'partial', startMs: 0, endMs: 300_100 },
    },
    {
      that: 'is impossibly loud',
      frames: changed(3001, { db: 1 }),
      heard: { status: 'partial', startMs: 0, endMs: 300_100 },
    },
  ])('that $that gives a $heard.status report', async ({ frames, heard: { status, ...range } }) => {
    expect(await analyzeMeteredRecordingReport(10 * MINUTE_MS, meterOf(frames))).toMatchObject({
      status,
      analyzedRanges: [range],
    });
  });

  // The first two durations lie 1 ms outside the limits of 1 s and 16 h, and are refused before
  // the meter is called.
  test.each([
    { that: 'is too short', durationMs: 999, meter: meterOf(tenMinutes) },
    { that: 'is longer than any night', durationMs: 57_600_001, meter: meterOf(tenMinutes) },
    { that: 'is silent', durationMs: MINUTE_MS, meter: async () => [] },
    { that: 'cannot be read', durationMs: MINUTE_MS, meter: () => Promise.reject(new Error('no')) },
    {
      that: 'gives an odd count of numbers',
      durationMs: MINUTE_MS,
      // The count is checked before any reading is taken, so even the valid first pair leaves
      // nothing to report.
      meter: async () => [1, -50, 2],
    },
  ])('that $that gives no report', async ({ durationMs, meter }) => {
    expect(await analyzeMeteredRecordingReport(durationMs, meter)).toBeNull();
  });
});

test('reports what was analyzed before a part that the phone does not decode', async () => {
  vi.useFakeTimers();
  const frames = readings(0, 45 * 60, sleeper);
  const hanging: Meter = (fromMs, toMs) =>
    fromMs === 0 ? meterOf(frames)(fromMs, toMs) : new Promise(() => {});
  // Not awaited here: the second chunk never settles, so the analysis can only go on once the fake
  // clock has passed the 60 s limit for a chunk.
  const report = analyzeMeteredRecordingReport(45 * MINUTE_MS, hanging);
  await vi.advanceTimersByTimeAsync(60_000);

  expect(await report).toMatchObject({
    status: 'partial',
    analyzedRanges: [{ startMs: 0, endMs: 30 * MINUTE_MS }],
  });
});

test('returns events alone only for a complete recording', async () => {
  const meter = meterOf(readings(0, 10 * 60, sleeper));
  const report = await analyzeMeteredRecordingReport(10 * MINUTE_MS, meter);
  expect(await analyzeMeteredRecording(10 * MINUTE_MS, meter)).toEqual(report?.events);
  // The readings end at 10 minutes, far more than the 10 s that may be missing at the end, so the
  // report is partial.
  expect(await analyzeMeteredRecording(20 * MINUTE_MS, meter)).toBeNull();
});
