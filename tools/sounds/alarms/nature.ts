/*
 * Renders sounds of birds and water. Bird calls and sea waves are mixed in at fixed seconds, with
 * their own gain, while the drops go through `play` as a score. Noise and variation come from
 * numeric seeds.
 */
import { randomFrom } from '@/testing/random-from';
import { birdCall, seaWave, waterDrop } from '../instruments/nature';
import { withEcho, withReverb } from '../reverb';
import { mix, type Samples, silence } from '../samples';
import { play } from '../score';

/** A bird repeats two notes; others answer in the background. */
export function beacon(): Samples {
  const track = silence(7.4);
  const random = randomFrom(3);
  [0, 1.85, 3.7, 5.55].forEach((at, index) => {
    const force = 0.45 + 0.18 * index;
    mix(track, birdCall(1480, 1560, 0.34, 0.03), at, force);
    mix(track, birdCall(1175, 1130, 0.55, 0.02), at + 0.42, force);
  });
  for (const at of [1.1, 1.32, 2.95, 3.1, 3.25, 4.85, 4.97, 5.1, 5.23]) {
    // Each call draws twice, first for pitch and then for volume, so an added or moved draw shifts
    // the values of the calls after it.
    const from = 2300 + 500 * random();
    mix(track, birdCall(from, from * 1.18, 0.085, 0.12), at, 0.16 + 0.1 * random());
  }
  return withReverb(track, 1.4, 0.45);
}

/** Water dripping in a cave, in an irregular rhythm. */
export function drops(): Samples {
  const track = silence(6.8);
  const notes = [
    [0, 'G5', 1],
    [0.62, 'D6', 1],
    [1.31, 'A5', 1],
    [1.46, 'E6', 1],
    [2.33, 'B5', 1],
    [2.78, 'G5', 1],
    [3.34, 'D6', 1],
    [3.47, 'G6', 1],
    [4.12, 'A5', 1],
    [4.51, 'E6', 1],
    [4.63, 'B5', 1],
    [5.4, 'G5', 1],
    [5.55, 'D6', 1],
  ] as const;
  play(track, { beat: 1, notes }, ({ hz }) => waterDrop(hz));
  // The echo comes first, so that the room also reverberates the repeats.
  return withReverb(withEcho(track, 0.23, 0.22), 1.5, 0.9);
}

/** Two sea waves. */
export function waves(): Samples {
  const track = silence(7);
  mix(track, seaWave(4.4, 21), 0, 0.8);
  // The second wave starts while the first recedes and ends at 2.8 + 4.2 = 7 s, exactly the
  // track's length.
  mix(track, seaWave(4.2, 22), 2.8);
  return track;
}
