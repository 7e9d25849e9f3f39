/*
 * Renders electronic signals and a marimba tune. The small instruments `beep` and `sweep` turn one
 * `Tone` into samples; `play` calls them per note and scales the result by the note's force. Echo
 * or a periodic swell is applied to the finished track before the reverb, which therefore smooths
 * it.
 */
import { drum, marimba, shaker } from '../instruments/percussive';
import { glass, synthesize } from '../instruments/sustained';
import { withEcho, withReverb } from '../reverb';
import { mix, type Samples, silence, smoothstep, withEnvelope } from '../samples';
import { play, type Tone } from '../score';

/**
 * Ignores the note's duration: a beep lasts 0.32 s whatever the score says. The marimba an octave
 * lower gives it a woody stroke.
 */
function beep({ hz }: Tone): Samples {
  const tone = synthesize(
    0.32,
    () => hz,
    (at) => smoothstep(at, 0, 0.008) * Math.exp(-at / 0.09) * (1 - smoothstep(at, 0.2, 0.32)),
    [0.7, 0.35, 0.22, 0.1, 0.05],
  );
  mix(tone, marimba(hz / 2, 0.32), 0, 0.6);
  return tone;
}

/** Groups of soft beeps, louder each time. */
export function pulse(): Samples {
  const track = silence(7.2);
  const notes = [0, 8, 16, 24].flatMap((group) => [
    [group, 'E5', 1] as const,
    [group + 1.25, 'E5', 1] as const,
    [group + 2.5, 'E5', 1] as const,
    [group + 4.5, 'B5', 1] as const,
  ]);
  play(track, { beat: 0.225, notes }, beep);
  return withReverb(track, 0.5, 0.25);
}

/**
 * Glides up to one and a half times the note within 0.28 s, so A4 goes from 440 to 660 Hz. The
 * fade starts at 0.12 s, so the duration must be longer than that.
 */
const sweep = ({ hz, duration }: Tone) =>
  synthesize(
    duration,
    (at) => hz * (1 + 0.5 * smoothstep(at, 0, 0.28)),
    (at) => smoothstep(at, 0, 0.02) * (1 - smoothstep(at, 0.12, duration)),
    [0.8, 0.16, 0.08],
  );

/** Rising pings with echoes, each higher and sooner than the last. */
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
  return withReverb(withEcho(track, 0.31, 0.38), 0.9, 0.25);
}

/** A lively marimba tune, with drum and shaker. */
export function daybreak(): Samples {
  const track = silence(7.68);
  const beat = 0.12;
  const tune = 'D5 . A4 D5 . F#5 . A5 . A5 F#5 . E5 . F#5 .';
  const answer = 'B4 . G4 B4 . D5 . G5 . A5 . F#5 D5 . A5 .';
  const ending = 'B4 . G4 B4 . D5 . G5 . A5 . F#5 D5';
  // A dot is a rest: it yields no note but still counts as a step. The parts have 16 + 16 + 16 +
  // 13 steps, so the last note falls on step 60, just after the percussion loop ends. The track
  // holds 64 steps of 0.12 s, which is 7.68 s, so a repeat stays in time.
  const notes = [tune, answer, tune, ending]
    .join(' ')
    .split(' ')
    .flatMap((note, step) => (note === '.' ? [] : [[step, note, 6] as const]));
  play(track, { beat, notes, crescendo: [0.45, 1] }, ({ hz, duration }) => marimba(hz, duration));
  for (let step = 0; step < 60; step++) {
    const force = 0.25 + (0.75 * step) / 60;
    if (step % 4 === 0) mix(track, drum(110, 0.3), step * beat, 0.45 * force);
    mix(track, shaker(), step * beat, force * (step % 4 === 2 ? 0.3 : 0.12));
  }
  return withReverb(track, 0.5, 0.2);
}

/** Slow notes of a glass harmonica, whose volume swells periodically. */
export function orbit(): Samples {
  const track = silence(6.2);
  const notes = [
    [0, 'B4', 2.4],
    [1.5, 'F#5', 2.4],
    [2.9, 'D#5', 2.8],
    [3.6, 'B5', 2.4],
  ] as const;
  play(track, { beat: 1, notes, crescendo: [0.6, 0.8] }, glass);
  // The volume swings between 0.1 and 1, 2.2 times per second, starting at its lowest. It acts on
  // the whole track, so overlapping notes swell together.
  const turning = withEnvelope(track, (at) => 0.55 - 0.45 * Math.cos(2 * Math.PI * 2.2 * at));
  return withReverb(turning, 1.5, 0.5);
}
