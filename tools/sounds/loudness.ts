import { filtered } from './filters';
import { RATE, type Samples } from './samples';

const HEARD_AS_LOUD = 0.16;
const CEILING = 0.92;
const BLOCK = Math.round(0.4 * RATE);

/** What a phone's small speaker leaves of the sound, and the ear makes of it. */
function heard(sound: Samples): Samples {
  const withoutBass = filtered(sound, 'high', 320);
  const presence = filtered(withoutBass, 'high', 1500);
  return withoutBass.map((sample, index) => sample + 0.5 * (presence[index] ?? 0));
}

/** How loud the sound is while it sounds: pauses and endings don't count. */
export function loudnessOf(sound: Samples): number {
  const ear = heard(sound);
  const blocks: number[] = [];
  for (let start = 0; start + BLOCK <= ear.length; start += BLOCK / 4) {
    const block = ear.subarray(start, start + BLOCK);
    blocks.push(block.reduce((sum, sample) => sum + sample * sample, 0) / BLOCK);
  }
  const loudest = Math.max(...blocks);
  const counted = blocks.filter((power) => power > loudest * 0.1);
  return Math.sqrt(counted.reduce((sum, power) => sum + power, 0) / counted.length);
}

/** Turns the sound down around its peaks, too gently to be heard. */
function limited(sound: Samples): Samples {
  const gains = sound.map((sample) => Math.min(1, CEILING / Math.abs(sample)));
  for (let index = gains.length - 2; index >= 0; index--) {
    gains[index] = Math.min(gains[index] ?? 1, (gains[index + 1] ?? 1) + 1 / (0.006 * RATE));
  }
  for (let index = 1; index < gains.length; index++) {
    gains[index] = Math.min(gains[index] ?? 1, (gains[index - 1] ?? 1) + 1 / (0.2 * RATE));
  }
  return sound.map((sample, index) => sample * (gains[index] ?? 1));
}

/** All sounds are equally loud, whatever they are made of. */
export function levelled(sound: Samples): Samples {
  let gain = 1;
  let out = sound;
  // Limiting takes away some loudness, so it takes a few rounds.
  for (let round = 0; round < 6; round++) {
    gain *= HEARD_AS_LOUD / loudnessOf(out);
    out = limited(sound.map((sample) => sample * gain));
  }
  return out;
}
