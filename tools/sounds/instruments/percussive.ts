import { filtered } from '../filters';
import { mix, RATE, type Samples, silence, smoothstep, whiteNoise, withEnvelope } from '../samples';

/** One sine wave of a struck body. `fades` is the time in seconds to a thousandth of its level. */
type Partial = { hz: number; gain: number; fades: number };

function ringing(seconds: number, partials: readonly Partial[], attack = 0.002): Samples {
  const out = silence(seconds);
  for (const { hz, gain, fades } of partials) {
    if (hz > RATE * 0.45) continue;
    const turn = (2 * Math.PI * hz) / RATE;
    const decay = 10 ** (-3 / (fades * RATE));
    let level = gain;
    for (let index = 0; index < out.length; index++) {
      out[index] = (out[index] ?? 0) + level * Math.sin(turn * index);
      level *= decay;
    }
  }
  const damped = seconds - Math.min(0.3, seconds / 3);
  return withEnvelope(
    out,
    (at) => smoothstep(at, 0, attack) * (1 - smoothstep(at, damped, seconds)),
  );
}

/** The short noise of the stroke itself. */
function knock(hz: number, seconds: number, gain: number): Samples {
  const noise = filtered(whiteNoise(seconds, 7), 'band', hz, 1.2);
  return withEnvelope(
    noise,
    (at) => gain * Math.exp((-6 * at) / seconds) * smoothstep(at, 0, 0.001),
  );
}

/** A cast bell, with the hum an octave below and the minor third that are typical of bells. */
export function bell(hz: number, seconds: number, brightness = 1): Samples {
  const voices = [
    [0.5, 0.3, 2.2],
    [1, 1, 1.7],
    [1.002, 0.25, 1.8],
    [1.19, 0.35, 1.2],
    [1.5, 0.16, 0.9],
    [2, 0.55 * brightness, 0.95],
    [2.51, 0.2 * brightness, 0.5],
    [3.01, 0.22 * brightness, 0.4],
    [4.1, 0.14 * brightness ** 2, 0.22],
    [5.4, 0.08 * brightness ** 2, 0.12],
  ] as const;
  const partials = voices.map(([ratio, gain, fades]) => ({
    hz: hz * ratio,
    gain: gain * 0.4,
    fades: fades * seconds,
  }));
  return ringing(seconds, partials, 0.004);
}

/** A singing bowl: each partial is a pair of close frequencies, which beat against each other. */
export function bowl(hz: number, seconds: number): Samples {
  const voices = [
    [1, 0.8, 22, 0.55],
    [2.71, 0.75, 15, 0.9],
    [5.05, 0.25, 7, 1.4],
    [7.9, 0.06, 3, 2.1],
  ] as const;
  const partials = voices.flatMap(([ratio, gain, fades, sway]) => [
    { hz: hz * ratio, gain: gain * 0.3, fades },
    { hz: hz * ratio + sway, gain: gain * 0.2, fades },
  ]);
  return ringing(seconds, partials, 0.06);
}

export function marimba(hz: number, seconds = 0.9, hardness = 1): Samples {
  const out = ringing(seconds, [
    { hz, gain: 0.7, fades: seconds },
    { hz: hz * 3.98, gain: 0.2 * hardness, fades: seconds * 0.3 },
    { hz: hz * 9.7, gain: 0.06 * hardness, fades: seconds * 0.08 },
  ]);
  mix(out, knock(900, 0.03, 0.25 * hardness), 0);
  return out;
}

/** Small steel plates, as in a celesta. */
export function celesta(hz: number, seconds = 1.4): Samples {
  return ringing(seconds, [
    { hz, gain: 0.6, fades: seconds },
    { hz: hz * 2.002, gain: 0.12, fades: seconds * 0.6 },
    { hz: hz * 2.76, gain: 0.14, fades: seconds * 0.22 },
    { hz: hz * 5.4, gain: 0.05, fades: seconds * 0.09 },
  ]);
}

type StringSound = {
  /** Raises the overtones, as the stiff strings of a piano do. */
  stiffness: number;
  /** How fast the overtones lose strength with their number. */
  softness: number;
  /** The point where the string is struck or plucked, as a fraction of its length. */
  struckAt: number;
};

function vibratingString(hz: number, seconds: number, how: StringSound): Samples {
  const count = Math.min(24, Math.floor((RATE * 0.42) / hz));
  const partials = Array.from({ length: count }, (_, index) => {
    const n = index + 1;
    const strength =
      Math.abs(Math.sin(Math.PI * n * how.struckAt)) * Math.exp(-how.softness * index);
    const tone = hz * n * Math.sqrt(1 + how.stiffness * n * n);
    const fades = (2 * seconds) / (1 + 0.3 * index);
    // Two slightly detuned strings per note, as in a piano.
    return [
      { hz: tone, gain: 0.45 * strength, fades },
      { hz: tone * 1.0006, gain: 0.3 * strength, fades: fades * 1.5 },
    ];
  }).flat();
  return ringing(seconds, partials, 0.003);
}

export function piano(hz: number, seconds: number, touch = 0.5): Samples {
  const softness = 0.75 - 0.45 * touch;
  const out = vibratingString(hz, seconds, { stiffness: 0.0004, softness, struckAt: 0.12 });
  mix(out, knock(350 + 500 * touch, 0.04, 0.1 + 0.12 * touch), 0);
  return out;
}

export function harp(hz: number, seconds: number): Samples {
  return vibratingString(hz, seconds, { stiffness: 0.00002, softness: 0.42, struckAt: 0.4 });
}

export function shaker(): Samples {
  const seconds = 0.07;
  const grains = filtered(whiteNoise(seconds, 11), 'band', 5200, 1);
  return withEnvelope(
    grains,
    (at) => smoothstep(at, 0, 0.012) * (1 - smoothstep(at, 0.015, seconds)),
  );
}

/** A low drum, with enough overtones to be audible on a small speaker. */
export function drum(hz: number, seconds: number): Samples {
  const out = silence(seconds);
  let phase = 0;
  for (let index = 0; index < out.length; index++) {
    const at = index / RATE;
    phase += (2 * Math.PI * hz * (1 + 0.8 * Math.exp(-at / 0.025))) / RATE;
    out[index] = (Math.sin(phase) + 0.35 * Math.sin(1.59 * phase)) * Math.exp((-6 * at) / seconds);
  }
  mix(out, knock(hz * 5, 0.05, 0.35), 0);
  return withEnvelope(
    out,
    (at) => smoothstep(at, 0, 0.003) * (1 - smoothstep(at, seconds - 0.05, seconds)),
  );
}
