import { filtered } from '../filters';
import { type Samples, smoothstep, whiteNoise, withEnvelope } from '../samples';
import { synthesize } from './sustained';

/** A whistle that glides from one frequency to another. */
export function birdCall(from: number, to: number, seconds: number, bend: number): Samples {
  return synthesize(
    seconds,
    (at) => from * (to / from) ** (at / seconds) * (1 + bend * Math.sin((Math.PI * at) / seconds)),
    (at) => smoothstep(at, 0, seconds * 0.25) * (1 - smoothstep(at, seconds * 0.55, seconds)),
    [0.8, 0.07, 0.03],
  );
}

/** A drop falling into water, whose pitch rises as its bubble closes. */
export function waterDrop(hz: number): Samples {
  const seconds = 0.17;
  return synthesize(
    seconds,
    (at) => hz * (1 + 0.9 * (at / seconds) ** 2),
    (at) =>
      smoothstep(at, 0, 0.004) *
      Math.exp((-4 * at) / seconds) *
      (1 - smoothstep(at, 0.7 * seconds, seconds)),
    [0.9, 0.08],
  );
}

/** Filtered noise that swells, breaks and recedes. */
export function seaWave(seconds: number, seed: number): Samples {
  const breaks = seconds * 0.4;
  const after = (at: number) => Math.max(0, at - breaks) / (seconds - breaks);
  const force = (at: number) => (at < breaks ? (at / breaks) ** 2.5 : Math.exp(-2.4 * after(at)));
  // Brightest as the wave breaks, duller as the water recedes.
  const cutoff = (at: number) =>
    350 + 700 * force(at) + 2600 * smoothstep(at, breaks - 0.25, breaks + 0.15) * force(at);
  const water = filtered(filtered(whiteNoise(seconds, seed), 'low', cutoff), 'high', 130);
  return withEnvelope(water, (at) => force(at) * (1 - smoothstep(at, seconds * 0.75, seconds)));
}
