/*
 * Checks the figures for a night and the two loudness helpers, including empty and silent input.
 */
import { expect, test } from 'vitest';
import type { NightSoundEvent } from '../night-audio';
import { amplitudeToDb, noiseFloorDb, summarizeNightSounds } from './sound-summary';

const heard = (kind: NightSoundEvent['kind'], second: number, seconds: number, peakDb = -30) => ({
  kind,
  startT: second * 1000,
  endT: (second + seconds) * 1000,
  peakDb,
  confidence: 0.7,
});

test('sums up the sounds of a night', () => {
  const events = [
    heard('snore', 0, 60),
    heard('speech', 90, 5, -12),
    heard('snore', 120, 30),
    heard('snore', 211, 30),
  ];
  // The pause from 60 to 120 s is exactly a minute and stays in the episode; the one from 150 to
  // 211 s starts a second.
  expect(summarizeNightSounds(events, 10)).toEqual({
    snoreMinutes: 2,
    snoreEpisodes: 2,
    speechEvents: 1,
    loudestDb: -12,
    snorePercent: 20,
  });
  expect(summarizeNightSounds([], 0)).toMatchObject({ loudestDb: null, snorePercent: 0 });
});

test('gives a loudness in dB also for silence', () => {
  const room = Array.from({ length: 20 }, (_, t) => ({ t, db: -t }));
  // Of 20 sorted levels from -19 to 0, index 2 holds -17.
  expect([noiseFloorDb(room), noiseFloorDb([])]).toEqual([-17, -60]);
  // An amplitude of 2 would give about 6 dB and is capped at 0.
  expect([1, 2, 0.1, 0, -1, Number.NaN].map(amplitudeToDb)).toEqual([0, 0, -20, -90, -90, -90]);
});
