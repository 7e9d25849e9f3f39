/*
 * Feeds synthetic minutes to the sound analysis and checks which sounds become snores and which
 * stay noises. Each minute has a constant background with louder stretches placed by their start
 * in seconds. A stretch must pass the limits of length, loudness and surroundings on its own, and
 * then belong to a regular run of at least three.
 */
import { describe, expect, test } from 'vitest';
import { readings } from '@/testing/sounds';
import type { SoundFrame } from '../night-audio';
import { analyzeNightSounds } from './night-sounds';

const QUIET_DB = -60;

type Sound = { at: number; ms: number; db: number };
/**
 * The default peak is 14 dB over the background, just above the 12 dB that a sound needs to stand
 * out.
 */
const sound = (at: number, ms = 1000, db = QUIET_DB + 14): Sound => ({ at, ms, db });
const soundsAt = (...starts: number[]) => starts.map((at) => sound(at));

/** A quiet minute with the given sounds; `at` is in seconds. */
const minuteWith = (sounds: Sound[]) =>
  readings(0, 60, (t) => {
    // Both ends count, so a sound of 0 ms is still one loud reading.
    const heard = sounds.find(({ at, ms }) => t >= at * 1000 && t <= at * 1000 + ms);
    return heard?.db ?? QUIET_DB;
  });

const withoutReadings = (frames: SoundFrame[], from: number, to: number) =>
  frames.filter(({ t }) => t < from * 1000 || t >= to * 1000);

const kindsOf = (frames: SoundFrame[]) =>
  analyzeNightSounds(frames).map(({ kind, startT }) => `${kind} ${startT / 1000}`);

describe('a minute of readings', () => {
  // From 28 to 35 the interval is 7 s, while 4 s is typical and only 35% (1.4 s) of deviation is
  // allowed, so a new run starts and needs three sounds of its own. Sounds 2 s apart leave a pause
  // of 1 s, below the minimum of 1.5 s.
  test.each([
    { of: 'three regular sounds', at: [20, 24, 28], heard: ['snore 20', 'snore 24', 'snore 28'] },
    { of: 'only two', at: [20, 24], heard: ['noise 20', 'noise 24'] },
    {
      of: 'a rhythm that breaks',
      at: [20, 24, 28, 35, 39, 43],
      heard: ['snore 20', 'snore 24', 'snore 28', 'snore 35', 'snore 39', 'snore 43'],
    },
    {
      of: 'a rhythm that breaks and stops',
      at: [20, 24, 28, 35, 39],
      heard: ['snore 20', 'snore 24', 'snore 28', 'noise 35', 'noise 39'],
    },
    { of: 'sounds without a pause', at: [20, 22, 24], heard: ['noise 20', 'noise 22', 'noise 24'] },
  ])('with $of', ({ at, heard }) => {
    expect(kindsOf(minuteWith(soundsAt(...at)))).toEqual(heard);
  });

  test('gives a snore its times, peak loudness and confidence', () => {
    // The confidence is 0.5 plus 0.08 for each of the three snores in the run.
    expect(analyzeNightSounds(minuteWith(soundsAt(20, 24, 28)))[0]).toEqual({
      kind: 'snore',
      startT: 20_000,
      endT: 21_000,
      peakDb: -46,
      confidence: 0.74,
    });
  });

  const snoring = soundsAt(20, 24, 28);
  // At -49 dB the sounds are 11 dB over the background and are not found at all. The 200 ms sound
  // at 23 s is too short for a snore and ends the run, which leaves two runs of two.
  test.each([
    {
      when: 'they are too short',
      frames: minuteWith(snoring.map(({ at }) => sound(at, 0))),
    },
    { when: 'they are too long', frames: minuteWith(snoring.map(({ at }) => sound(at, 3100))) },
    {
      when: 'they are hardly louder than the background',
      frames: minuteWith(snoring.map(({ at }) => sound(at, 1000, -49))),
      count: 0,
    },
    {
      when: 'another sound comes between them',
      frames: minuteWith([...soundsAt(16, 20), sound(23, 200), ...soundsAt(26, 30)]),
      count: 5,
    },
    { when: 'the start of one is missing', frames: withoutReadings(minuteWith(snoring), 23, 24) },
    { when: 'the end of one is missing', frames: withoutReadings(minuteWith(snoring), 25.1, 26) },
    {
      when: 'the last one is still going on',
      frames: minuteWith(snoring).filter(({ t }) => t <= 29_000),
      count: 2,
    },
  ])('has no snores when $when', ({ frames, count = 3 }) => {
    const events = analyzeNightSounds(frames);
    expect(events.map(({ kind, confidence }) => [kind, confidence])).toEqual(
      Array(count).fill(['noise', 0.4]),
    );
  });

  test('ignores readings that are out of range', () => {
    const frames = minuteWith(snoring);
    // Appended out of order on purpose: they must be dropped before the sort, where a time that is
    // not a number has no place.
    const impossible = [
      { t: 22_050, db: 3 },
      { t: 22_060, db: -91 },
      { t: Number.NaN, db: -20 },
      { t: 22_070, db: Number.NaN },
    ];
    expect(analyzeNightSounds([...frames, ...impossible])).toEqual(analyzeNightSounds(frames));
  });
});
