/*
 * Checks the summary of a night's motion and sound against small nights whose numbers can be
 * worked out by hand. `evidenceOf` builds a still, fully measured night, and each test overrides
 * just the epochs, sounds, recordings or limits it is about. Minutes and seconds in the tests
 * count from `BEDTIME`. The cases cover rejected nights, motion totals, snoring, breathing rhythm,
 * the chart's slices and the source of the rest estimate.
 */
import { describe, expect, test } from 'vitest';
import { BEDTIME, minute, night, without } from '@/testing/nights';
import { analyzeNightEvidence } from './night-evidence';

const ours = { ownerId: 'dana', date: '2026-02-02' };
const at = (second: number) => new Date(BEDTIME + second * 1000).toISOString();

/**
 * Takes seconds after bedtime, whereas `recorded` takes minutes.
 */
const heard = (kind: string, from: number, to: number, confidence = 0.9) => ({
  ...ours,
  kind,
  startAt: at(from),
  endAt: at(to),
  confidence,
});

const recorded = (fromMinute: number, toMinute: number) => ({
  ...ours,
  startedAt: at(fromMinute * 60),
  endedAt: at(toMinute * 60),
});

/**
 * A window of exactly one minute, the length that `steadyBreathing` requires.
 */
const breath = (from: number, cyclesPerMinute = 15) => ({
  startT: BEDTIME + from * 1000,
  endT: BEDTIME + from * 1000 + 60_000,
  cyclesPerMinute,
  confidence: 0.9,
});

/** The evidence of a night with this many minutes, all measured and still unless given otherwise. */
function evidenceOf(
  minutes: number,
  changes: Partial<Parameters<typeof analyzeNightEvidence>[0]> = {},
) {
  return analyzeNightEvidence({
    ...ours,
    startedAt: BEDTIME,
    endedAt: minute(minutes),
    epochs: night(minutes),
    sounds: [],
    recordings: [],
    ...changes,
  });
}

// An end that is not a number fails as well, because every comparison with NaN is false. One day
// is 1440 minutes, so 1441 is the first whole minute beyond the limit.
test.each([
  { when: 'lasts longer than a day', changes: { endedAt: minute(1441) } },
  { when: 'ends as it begins', changes: { endedAt: BEDTIME } },
  { when: 'has no known end', changes: { endedAt: Number.NaN } },
  { when: 'has no owner', changes: { ownerId: '' } },
])('there is no evidence of a night that $when', ({ changes }) => {
  expect(evidenceOf(480, changes)).toBeNull();
});

test('motion tells how long the phone measured, moved and lay still', () => {
  // 80 of 100 minutes are measured, and the late start takes half a minute: 79.5. Less the three
  // moving minutes, 76.5 are still. The still stretches last 9.5, 28, 19 and 20 minutes, as the
  // gap from 60 to 80 also ends a stretch.
  const epochs = without(night(100, { 10: 9, 11: 9, 40: 9 }), 60, 20);

  // The night began in the middle of its first minute.
  expect(evidenceOf(100, { epochs, startedAt: BEDTIME + 30_000 })).toMatchObject({
    motionMeasuredMinutes: 79.5,
    movementMinutes: 3,
    quietMeasuredMinutes: 76.5,
    longestQuietMinutes: 28,
    recordedMinutes: null,
    snoreDetectedSeconds: null,
    snoreEpisodes: null,
    analyzedAudioMinutes: null,
    audioAnalysisStatus: null,
  });
});

test('sounds are told apart, joined where they touch, and compared with the motion', () => {
  // The last five rows must not count as snores: one is too faint, two are of other kinds, and two
  // belong to another owner or date.
  const sounds = [
    heard('snore', 610, 620),
    heard('snore', 600, 610, 0.6),
    heard('snore', 670, 680),
    heard('snore', 741, 750),
    heard('snore', 900, 910, 0.4),
    heard('speech', 615, 625, 0.1),
    heard('song', 1000, 1010),
    { ...heard('snore', 2000, 2010), ownerId: 'noa' },
    { ...heard('snore', 2000, 2010), date: '2026-02-01' },
  ];

  // The snores last 10 + 10 + 10 + 9 = 39 s. The pause from 620 to 670 s continues an episode, but
  // the 61 s from 680 to 741 s begin a second one. The last snore falls in the moving minute 12;
  // the others touch the still minutes 10 and 11.
  expect(evidenceOf(60, { sounds, epochs: night(60, { 12: 9 }) })).toMatchObject({
    snoreDetectedSeconds: 39,
    snoreEpisodes: 2,
    firstSnoreAt: BEDTIME + 600_000,
    lastSnoreAt: BEDTIME + 750_000,
    soundWithMovementMinutes: 1,
    quietWithSnoreMinutes: 2,
  });
});

// The movement in minute 9 leaves still stretches of 9 and 50 minutes. Support needs three snores
// whose first and last starts are at least 30 s apart, so 600 to 630 s passes and 600 to 629 s
// fails. The snores of the last case lie in the stretch of 9 minutes, which is shorter than the
// required ten.
test.each([
  { snoresAt: [600, 620, 630], supported: 50 },
  { snoresAt: [600, 620, 629], supported: 0 },
  { snoresAt: [600, 640], supported: 0 },
  { snoresAt: [0, 300, 500], supported: 0 },
])('snores at $snoresAt s support $supported quiet minutes', ({ snoresAt, supported }) => {
  const sounds = snoresAt.map((second) => heard('snore', second, second + 5));

  expect(evidenceOf(60, { sounds, epochs: night(60, { 9: 9 }) })).toMatchObject({
    longestAudioSupportedQuiet: supported
      ? { startedAt: minute(60 - supported), endedAt: minute(60) }
      : null,
  });
});

describe('the breathing that was heard', () => {
  // The median of 12, 14.26 and 20.04 is 14.26, rounded to 14.3. Overlap and movement each leave
  // two windows, one fewer than a rhythm needs.
  test.each([
    { when: 'steady', windows: [breath(0, 12), breath(60, 20.04), breath(120, 14.26)], rate: 14.3 },
    { when: 'heard twice only', windows: [breath(0), breath(60)], rate: null },
    {
      when: 'of windows that overlap',
      windows: [0, 30, 60, 120].map((s) => breath(s)),
      rate: null,
    },
    { when: 'too fast', windows: [0, 60, 120].map((s) => breath(s, 31)), rate: null },
    { when: 'heard in movement', windows: [0, 60, 300].map((s) => breath(s)), rate: null },
  ])('has the rate $rate when it is $when', ({ windows, rate }) => {
    // Minute 5 covers 300 to 360 s, so its movement affects only the window that starts at 300 s.
    const evidence = evidenceOf(60, {
      epochs: night(60, { 5: 9 }),
      acousticRhythmWindows: windows,
    });

    expect(evidence?.acousticRhythm?.cyclesPerMinute ?? null).toBe(rate);
  });
});

describe('slices of the night', () => {
  // With 487 minutes, a slice lasts 1217.5 s and its borders fall inside minutes, yet the coverage
  // must still be exactly 1.
  test.each([
    { minutes: 10, slices: 10 },
    { minutes: 480, slices: 24 },
    { minutes: 487, slices: 24 },
  ])('$minutes measured minutes are $slices whole slices', ({ minutes, slices }) => {
    // The motion curve breaks wherever the coverage is not exactly whole.
    expect(evidenceOf(minutes)?.buckets.map(({ coverage }) => coverage)).toEqual(
      Array(slices).fill(1),
    );
  });

  test('contain the motion and the sounds of their time', () => {
    // 48 minutes in 24 slices make two minutes each. The snore from 110 to 130 s crosses the
    // border at 120 s, so each slice gets 10 s. Minute 2 is missing, which halves the coverage of
    // the second slice.
    const evidence = evidenceOf(48, {
      epochs: without(night(48, { 0: 9 }), 2, 1),
      sounds: [heard('snore', 110, 130), heard('noise', 0, 3)],
    });

    expect(evidence?.buckets.slice(0, 2)).toEqual([
      {
        startedAt: BEDTIME,
        endedAt: minute(2),
        coverage: 1,
        movement: 0.5,
        snoreSeconds: 10,
        otherSoundSeconds: 3,
        recordingFraction: null,
      },
      {
        startedAt: minute(2),
        endedAt: minute(4),
        coverage: 0.5,
        movement: 0,
        snoreSeconds: 10,
        otherSoundSeconds: 0,
        recordingFraction: null,
      },
    ]);
  });

  // A recording that ends at its start may have gone on, so slices after minute 3 become null
  // unless known recordings fill them. With no known length at all, even the first slice is null,
  // although it ends before that recording begins.
  test.each([
    { when: 'one recording', recordings: [recorded(0, 3)], shares: [1, 0.5, 0] },
    {
      when: 'a second of unknown length',
      recordings: [recorded(0, 3), recorded(3, 3)],
      shares: [1, null, null],
    },
    { when: 'only unknown lengths', recordings: [recorded(3, 3)], shares: [null, null, null] },
  ])('are recorded to $shares with $when', ({ recordings, shares }) => {
    const buckets = evidenceOf(48, { recordings })?.buckets.slice(0, 3);

    expect(buckets?.map(({ recordingFraction }) => recordingFraction)).toEqual(shares);
  });
});

test('rest is estimated from clear snores and steady breathing', () => {
  // 0.75 is the least confidence for a clear snore; 0.74 still counts as snoring but no longer as
  // a sign of rest.
  const sounds = [60, 120, 180].map((second) => heard('snore', second, second + 5, 0.75));
  const faint = sounds.map((sound) => ({ ...sound, confidence: 0.74 }));
  const acousticRhythmWindows = [0, 60, 120].map((second) => breath(second));

  expect(evidenceOf(90, { sounds })?.restEstimate?.source).toBe('movement-and-snoring');
  expect(evidenceOf(90, { sounds: faint })?.restEstimate).toBeNull();
  expect(evidenceOf(90, { acousticRhythmWindows })?.restEstimate?.source).toBe(
    'movement-and-rhythm',
  );
});
