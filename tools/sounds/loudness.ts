import { filtered } from './filters';
import { RATE, type Samples } from './samples';

const TARGET_LOUDNESS = 0.16;
const CEILING = 0.92;
const BLOCK = Math.round(0.4 * RATE);

/** Weights the sound by what a phone's speaker plays, and by the ear's sensitivity. */
function perceived(sound: Samples): Samples {
  const withoutBass = filtered(sound, 'high', 320);
  const presence = filtered(withoutBass, 'high', 1500);
  return withoutBass.map((sample, index) => sample + 0.5 * (presence[index] ?? 0));
}

/** The loudness without pauses and fades. */
export function loudnessOf(sound: Samples): number {
  const ear = perceived(sound);
  const blocks: number[] = [];
  for (let start = 0; start + BLOCK <= ear.length; start += BLOCK / 4) {
    const block = ear.subarray(start, start + BLOCK);
    blocks.push(block.reduce((sum, sample) => sum + sample * sample, 0) / BLOCK);
  }
  const loudest = Math.max(...blocks);
  const counted = blocks.filter((power) => power > loudest * 0.1);
  return Math.sqrt(counted.reduce((sum, power) => sum + power, 0) / counted.length);
}

/** A limiter: lowers the volume smoothly around peaks. */
function limitPeaks(sound: Samples): Samples {
  const gains = sound.map((sample) => Math.min(1, CEILING / Math.abs(sample)));
  for (let index = gains.length - 2; index >= 0; index--) {
    gains[index] = Math.min(gains[index] ?? 1, (gains[index + 1] ?? 1) + 1 / (0.006 * RATE));
  }
  for (let index = 1; index < gains.length; index++) {
    gains[index] = Math.min(gains[index] ?? 1, (gains[index - 1] ?? 1) + 1 / (0.2 * RATE));
  }
  return sound.map((sample, index) => sample * (gains[index] ?? 1));
}

/** Brings a sound to the common loudness, so that all alarms are equally loud. */
export function normalizeLoudness(sound: Samples): Samples {
  let gain = 1;
  let out = sound;
  // Limiting lowers the loudness again, so the gain is approached in a few rounds.
  for (let round = 0; round < 6; round++) {
    gain *= TARGET_LOUDNESS / loudnessOf(out);
    out = limitPeaks(sound.map((sample) => sample * gain));
  }
  return out;
}
