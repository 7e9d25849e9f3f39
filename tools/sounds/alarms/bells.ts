import * as struck from '../instruments/struck';
import { inRoom } from '../room';
import { type Samples, silence } from '../samples';
import { play } from '../score';

/** Two soft bells take turns. */
export function bell(): Samples {
  const track = silence(7);
  const notes = [
    [0, 'E5', 2.4],
    [1, 'C5', 2.4],
    [2, 'E5', 2.4],
    [3, 'C5', 2.4],
  ] as const;
  play(track, { beat: 1.45, notes, grows: [0.4, 1] }, ({ hz, lasts }) =>
    struck.bell(hz, lasts, 0.55),
  );
  return inRoom(track, 1.5, 0.35);
}

/** Five bright bells rung in turn, two of them changing places in every round. */
export function chimes(): Samples {
  const track = silence(7.4);
  const rounds = ['E6 C#6 B5 A5 E5', 'C#6 E6 A5 B5 E5', 'C#6 A5 E6 E5 B5', 'E6 C#6 B5 A5'];
  const notes = rounds.flatMap((round, index) =>
    round.split(' ').map((note, step) => [index * 6 + step, note, 6] as const),
  );
  play(track, { beat: 0.29, notes }, ({ hz, lasts }) => struck.bell(hz, lasts, 1.1));
  return inRoom(track, 1.2, 0.3);
}

/** Small flurries of high steel, like sparks from a fire. */
export function qiv_spark(): Samples {
  const track = silence(6.3);
  const flurries = [
    'E6 G#6 B6',
    'E6 F#6 B6 E7',
    'G#6 B6 C#7 E7 G#7',
    'E6 G#6 B6 C#7 E7 B7',
    'E7 B6 E6',
  ];
  const notes = flurries.flatMap((flurry, index) =>
    flurry.split(' ').map((note, step) => [index * 16 + step, note, 22] as const),
  );
  play(track, { beat: 0.068, notes }, ({ hz, lasts }) => struck.celesta(hz, lasts));
  return inRoom(track, 1.3, 0.5);
}

/** Three singing bowls, each left to sway. */
export function qiv_holistic_bowls(): Samples {
  const track = silence(9);
  const notes = [
    [0, 'D4', 9],
    [2.5, 'A4', 6.5],
    [4.7, 'E4', 4.3],
  ] as const;
  play(track, { beat: 1, notes }, ({ hz, lasts }) => struck.bowl(hz, lasts));
  return inRoom(track, 1.8, 0.4);
}
