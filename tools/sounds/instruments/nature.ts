import { filtered } from '../filters';
import { rise, type Samples, shaped, whiteNoise } from '../samples';
import { sung } from './blown';

/** A whistle that glides from one height to another, as birds do. */
export function birdCall(from: number, to: number, seconds: number, bend: number): Samples {
  return sung(
    seconds,
    (at) => from * (to / from) ** (at / seconds) * (1 + bend * Math.sin((Math.PI * at) / seconds)),
    (at) => rise(at, 0, seconds * 0.25) * (1 - rise(at, seconds * 0.55, seconds)),
    [0.8, 0.07, 0.03],
  );
}

/** A drop that falls into water: its bubble sounds higher as it closes. */
export function waterDrop(hz: number): Samples {
  const seconds = 0.17;
  return sung(
    seconds,
    (at) => hz * (1 + 0.9 * (at / seconds) ** 2),
    (at) =>
      rise(at, 0, 0.004) * Math.exp((-4 * at) / seconds) * (1 - rise(at, 0.7 * seconds, seconds)),
    [0.9, 0.08],
  );
}

/** A wave that comes in, breaks, and runs back over the sand. */
export function seaWave(seconds: number, seed: number): Samples {
  const breaks = seconds * 0.4;
  const after = (at: number) => Math.max(0, at - breaks) / (seconds - breaks);
  const force = (at: number) => (at < breaks ? (at / breaks) ** 2.5 : Math.exp(-2.4 * after(at)));
  // The crest hisses as it falls, and the water sighs as it leaves.
  const height = (at: number) =>
    350 + 700 * force(at) + 2600 * rise(at, breaks - 0.25, breaks + 0.15) * force(at);
  const water = filtered(filtered(whiteNoise(seconds, seed), 'low', height), 'high', 130);
  return shaped(water, (at) => force(at) * (1 - rise(at, seconds * 0.75, seconds)));
}
