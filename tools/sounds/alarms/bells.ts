/*
 * Renders bell, celesta and bowl sounds as arrays of samples. Each function writes its notes in
 * beats into a silent track through `play`, then returns a copy with reverb. The reverb keeps the
 * length, so the seconds given to `silence` fix how long the sound lasts.
 */
import * as percussive from '../instruments/percussive';
import { withReverb } from '../reverb';
import { type Samples, silence } from '../samples';
import { play } from '../score';

/** Two soft bells in turn. */
export function bell(): Samples {
  const track = silence(7);
  const notes = [
    [0, 'E5', 2.4],
    [1, 'C5', 2.4],
    [2, 'E5', 2.4],
    [3, 'C5', 2.4],
  ] as const;
  play(track, { beat: 1.45, notes, crescendo: [0.4, 1] }, ({ hz, duration }) =>
    percussive.bell(hz, duration, 0.55),
  );
  return withReverb(track, 1.5, 0.35);
}

/** Five bright bells; in each round, two of them swap places. */
export function chimes(): Samples {
  const track = silence(7.4);
  const rounds = ['E6 C#6 B5 A5 E5', 'C#6 E6 A5 B5 E5', 'C#6 A5 E6 E5 B5', 'E6 C#6 B5 A5'];
  // Six steps per round leave a rest after five notes. A round thus starts every 6 * 0.29 = 1.74
  // s, which is also how long a note rings.
  const notes = rounds.flatMap((round, index) =>
    round.split(' ').map((note, step) => [index * 6 + step, note, 6] as const),
  );
  play(track, { beat: 0.29, notes }, ({ hz, duration }) => percussive.bell(hz, duration, 1.1));
  return withReverb(track, 1.2, 0.3);
}

/** Quick runs of high celesta notes. */
export function qiv_spark(): Samples {
  const track = silence(6.3);
  const flurries = [
    'E6 G#6 B6',
    'E6 F#6 B6 E7',
    'G#6 B6 C#7 E7 G#7',
    'E6 G#6 B6 C#7 E7 B7',
    'E7 B6 E6',
  ];
  // Flurries start 16 * 0.068 = 1.088 s apart, but a note rings for 22 beats, about 1.5 s, so it
  // sounds on into the next flurry.
  const notes = flurries.flatMap((flurry, index) =>
    flurry.split(' ').map((note, step) => [index * 16 + step, note, 22] as const),
  );
  play(track, { beat: 0.068, notes }, ({ hz, duration }) => percussive.celesta(hz, duration));
  return withReverb(track, 1.3, 0.5);
}

/** Three singing bowls, one after another. */
export function qiv_holistic_bowls(): Samples {
  const track = silence(9);
  const notes = [
    [0, 'D4', 9],
    [2.5, 'A4', 6.5],
    [4.7, 'E4', 4.3],
  ] as const;
  play(track, { beat: 1, notes }, ({ hz, duration }) => percussive.bowl(hz, duration));
  return withReverb(track, 1.8, 0.4);
}
