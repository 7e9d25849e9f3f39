import { RATE, type Samples, silence } from './samples';

/** In seconds; without common factors, so that the echoes don't add up to a tone. */
const WALLS = [0.0297, 0.0371, 0.0411, 0.0437, 0.0531, 0.0617];
const CORNERS = [0.005, 0.0017, 0.0083];

/** A comb filter: echoes at an even distance that fade by 60 dB within `tail` seconds. */
function reflected(sound: Samples, delay: number, tail: number): Samples {
  const length = Math.round(delay * RATE);
  const feedback = 10 ** ((-3 * delay) / tail);
  const out = silence(sound.length / RATE);
  let damped = 0;
  for (let index = 0; index < out.length; index++) {
    // A low-pass filter, since walls absorb high frequencies first.
    damped = 0.65 * (out[index - length] ?? 0) + 0.35 * damped;
    out[index] = (sound[index] ?? 0) + feedback * damped;
  }
  return out;
}

/** An all-pass filter: blurs the echoes without changing the tone. */
function scattered(sound: Samples, delay: number): Samples {
  const length = Math.round(delay * RATE);
  const out = silence(sound.length / RATE);
  for (let index = 0; index < out.length; index++) {
    const before = sound[index - length] ?? 0;
    out[index] = -0.6 * (sound[index] ?? 0) + before + 0.6 * (out[index - length] ?? 0);
  }
  return out;
}

/** Adds the reverberation of a room, which fades within `tail` seconds. */
export function withReverb(sound: Samples, tail: number, wetness: number): Samples {
  const walls = WALLS.map((delay) => reflected(sound, delay, tail));
  const together = sound.map(
    (_, index) => walls.reduce((sum, wall) => sum + (wall[index] ?? 0), 0) / WALLS.length,
  );
  const wet = CORNERS.reduce(scattered, together);
  return sound.map((sample, index) => sample + wetness * (wet[index] ?? 0));
}

export function withEcho(sound: Samples, delay: number, strength: number): Samples {
  const length = Math.round(delay * RATE);
  const out = Float32Array.from(sound);
  for (let index = length; index < out.length; index++) {
    out[index] = (out[index] ?? 0) + strength * (out[index - length] ?? 0);
  }
  return out;
}
