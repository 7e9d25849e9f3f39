import { glass, sung } from '../instruments/blown';
import { drum, marimba, shaker } from '../instruments/struck';
import { echoing, inRoom } from '../room';
import { place, rise, type Samples, shaped, silence } from '../samples';
import { play, type Tone } from '../score';

function beep({ hz }: Tone): Samples {
  const tone = sung(
    0.32,
    () => hz,
    (at) => rise(at, 0, 0.008) * Math.exp(-at / 0.09) * (1 - rise(at, 0.2, 0.32)),
    [0.7, 0.35, 0.22, 0.1, 0.05],
  );
  place(tone, marimba(hz / 2, 0.32), 0, 0.6);
  return tone;
}

/** Groups of warm beats, stronger each time. */
export function pulse(): Samples {
  const track = silence(7.2);
  const notes = [0, 8, 16, 24].flatMap((group) => [
    [group, 'E5', 1] as const,
    [group + 1.25, 'E5', 1] as const,
    [group + 2.5, 'E5', 1] as const,
    [group + 4.5, 'B5', 1] as const,
  ]);
  play(track, { beat: 0.225, notes }, beep);
  return inRoom(track, 0.5, 0.25);
}

const sweep = ({ hz, lasts }: Tone) =>
  sung(
    lasts,
    (at) => hz * (1 + 0.5 * rise(at, 0, 0.28)),
    (at) => rise(at, 0, 0.02) * (1 - rise(at, 0.12, lasts)),
    [0.8, 0.16, 0.08],
  );

/** Pings that sweep upwards, each higher and sooner than the last, with their echoes. */
export function radar(): Samples {
  const track = silence(7.1);
  const notes = [
    [0, 'A4', 0.5],
    [1.5, 'C5', 0.5],
    [2.8, 'E5', 0.5],
    [3.9, 'G5', 0.5],
    [4.8, 'A5', 0.5],
    [5.5, 'C6', 0.5],
  ] as const;
  play(track, { beat: 1, notes }, sweep);
  return inRoom(echoing(track, 0.31, 0.38), 0.9, 0.25);
}

/** A lively tune on wood, with a drum and a shaker under it. */
export function daybreak(): Samples {
  const track = silence(7.68);
  const beat = 0.12;
  const tune = 'D5 . A4 D5 . F#5 . A5 . A5 F#5 . E5 . F#5 .';
  const answer = 'B4 . G4 B4 . D5 . G5 . A5 . F#5 D5 . A5 .';
  const ending = 'B4 . G4 B4 . D5 . G5 . A5 . F#5 D5';
  const notes = [tune, answer, tune, ending]
    .join(' ')
    .split(' ')
    .flatMap((note, step) => (note === '.' ? [] : [[step, note, 6] as const]));
  play(track, { beat, notes, grows: [0.45, 1] }, ({ hz, lasts }) => marimba(hz, lasts));
  for (let step = 0; step < 60; step++) {
    const force = 0.25 + (0.75 * step) / 60;
    if (step % 4 === 0) place(track, drum(110, 0.3), step * beat, 0.45 * force);
    place(track, shaker(), step * beat, force * (step % 4 === 2 ? 0.3 : 0.12));
  }
  return inRoom(track, 0.5, 0.2);
}

/** Glass that turns slowly: its light comes round again and again. */
export function orbit(): Samples {
  const track = silence(6.2);
  const notes = [
    [0, 'B4', 2.4],
    [1.5, 'F#5', 2.4],
    [2.9, 'D#5', 2.8],
    [3.6, 'B5', 2.4],
  ] as const;
  play(track, { beat: 1, notes, grows: [0.6, 0.8] }, glass);
  const turning = shaped(track, (at) => 0.55 - 0.45 * Math.cos(2 * Math.PI * 2.2 * at));
  return inRoom(turning, 1.5, 0.5);
}
