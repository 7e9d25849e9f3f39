import { randomFrom } from '@/testing/random-from';

/** Samples per second: enough for frequencies up to 11 kHz, at half the size of CD quality. */
export const RATE = 22_050;

/** Mono audio, from -1 to 1. */
export type Samples = Float32Array;

export const silence = (seconds: number): Samples => new Float32Array(Math.round(seconds * RATE));

/** Adds a sound to a track at the given second. What exceeds the track's end is cut off. */
export function mix(track: Samples, sound: Samples, at: number, gain = 1): void {
  const start = Math.round(at * RATE);
  const end = Math.min(track.length, start + sound.length);
  for (let index = start; index < end; index++) {
    track[index] = (track[index] ?? 0) + gain * (sound[index - start] ?? 0);
  }
}

export const withEnvelope = (sound: Samples, gainAt: (seconds: number) => number): Samples =>
  sound.map((sample, index) => sample * gainAt(index / RATE));

/** Rises smoothly from 0 to 1 between two times. */
export function smoothstep(seconds: number, from: number, to: number): number {
  const part = Math.min(1, Math.max(0, (seconds - from) / (to - from)));
  return part * part * (3 - 2 * part);
}

export function whiteNoise(seconds: number, seed: number): Samples {
  const random = randomFrom(seed);
  return silence(seconds).map(() => random() * 2 - 1);
}

const STEPS: Record<string, number> = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 };

/** The frequency of a note such as "F#5". */
export function hz(note: string): number {
  const [, letter = '', sharp, octave] = /^([A-G])(#?)(\d)$/.exec(note) ?? [];
  const step = STEPS[letter];
  if (step === undefined) throw new Error(`No such note: ${note}`);
  return 440 * 2 ** ((step + (sharp ? 1 : 0) - 9) / 12 + Number(octave) - 4);
}
