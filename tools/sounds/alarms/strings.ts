/*
 * Renders harp, string and piano pieces. Text such as 'C4 G4' is split into notes whose position
 * gives their beat. Where two layers need their own beat, crescendo or instrument, `play` runs
 * twice on the same track and adds the second layer to the first.
 */
import * as percussive from '../instruments/percussive';
import { ensemble } from '../instruments/sustained';
import { withReverb } from '../reverb';
import { type Samples, silence } from '../samples';
import { play } from '../score';

/** Harp runs, higher each time, over held strings. */
export function qiv_sunrise(): Samples {
  const track = silence(7.7);
  const runs = [
    'F3 A3 C4 D4 F4 G4 A4 C5 D5',
    'A3 C4 D4 F4 G4 A4 C5 D5 F5 G5',
    'C4 D4 F4 G4 A4 C5 D5 F5 G5 A5 C6 F6',
  ];
  // Runs start 24 * 0.085 = 2.04 s apart and notes ring for 3.06 s, so the runs blend.
  const notes = runs.flatMap((run, index) =>
    run.split(' ').map((note, step) => [index * 24 + step, note, 36] as const),
  );
  play(track, { beat: 0.085, notes }, ({ hz, duration }) => percussive.harp(hz, duration));
  // The slowest voice of `ensemble` takes 4 * 1.15 = 4.6 s to rise, and the release starts at 7.2
  // - 2.5 = 4.7 s, so the strings just reach full volume before they fade.
  const ground = { attack: 4, release: 2.5, softness: 1.7 };
  const held = [
    [0, 'F4', 7.2],
    [0, 'C5', 7.2],
  ] as const;
  play(track, { beat: 1, notes: held, crescendo: [0.2, 0.2] }, (tone) => ensemble(tone, ground));
  return withReverb(track, 1.6, 0.5);
}

/** Broken chords on the piano. */
export function qiv_holistic_piano(): Samples {
  const track = silence(7.4);
  const tune = [
    'C4 G4 C5 D5 E5 D5 C5 G4',
    'A3 E4 C5 D5 E5 G5 E5 C5',
    'F3 C4 A4 C5 G5 A5 G5 C5',
    'C6',
  ];
  const notes = tune
    .join(' ')
    .split(' ')
    .map((note, step) => [step, note, 7] as const);
  // Force is also passed on as the touch, so later notes become brighter as well as louder.
  play(track, { beat: 0.255, notes, crescendo: [0.4, 1] }, ({ hz, duration, force }) =>
    percussive.piano(hz, duration, force),
  );
  return withReverb(track, 1.3, 0.35);
}

/** A slow melody with chords. */
export function piano(): Samples {
  const track = silence(7.9);
  const melody = [
    [1, 'B4', 3],
    [3, 'G4', 2.5],
    [3.5, 'A4', 2.5],
    [5, 'D5', 3],
  ] as const;
  // Offsets of 0.04 beats, 46 ms, roll the chords from the lowest note up.
  const chords = [
    [0, 'G3', 3],
    [0.04, 'D4', 3],
    [2, 'E3', 3],
    [2.04, 'B3', 3],
    [4, 'C4', 3],
    [4.04, 'E4', 3],
    [4.08, 'G4', 3],
  ] as const;
  const beat = 1.15;
  play(track, { beat, notes: melody, crescendo: [0.55, 1] }, ({ hz, duration }) =>
    percussive.piano(hz, duration, 0.45),
  );
  play(track, { beat, notes: chords, crescendo: [0.3, 0.5] }, ({ hz, duration }) =>
    percussive.piano(hz, duration, 0.3),
  );
  return withReverb(track, 1.6, 0.45);
}
