/*
 * Synthesizes tones that are held rather than struck. `synthesize` adds up harmonics under a pitch
 * curve and a volume curve, both in seconds from the tone's start. The instruments supply these
 * curves, mostly built from `swell` and `vibration`, and return samples as long as the note.
 */
import { filtered } from '../filters';
import { RATE, type Samples, silence, smoothstep, whiteNoise } from '../samples';
import type { Tone } from '../score';

type Curve = (seconds: number) => number;

/** A tone with overtones, whose pitch and volume may change over time. */
export function synthesize(
  seconds: number,
  hzAt: Curve,
  gainAt: Curve,
  overtones: readonly number[] | ((n: number, gain: number) => number),
): Samples {
  // A list starts with the fundamental: its first entry is the strength of n = 1. A function also
  // receives the current gain, so the timbre can follow the volume.
  const strength =
    typeof overtones === 'function' ? overtones : (n: number) => overtones[n - 1] ?? 0;
  const count = typeof overtones === 'function' ? 14 : overtones.length;
  let phase = 0;
  return silence(seconds).map((_, index) => {
    const hz = hzAt(index / RATE);
    const gain = gainAt(index / RATE);
    // The phase is summed up step by step, since computing it as frequency times time would make
    // it jump when the pitch changes.
    phase += (2 * Math.PI * hz) / RATE;
    let sum = 0;
    // Harmonics from 0.42 * `RATE`, 9261 Hz, are left out, as those above half the sample rate
    // would fold back as false tones. At 880 Hz, ten harmonics remain.
    for (let n = 1; n <= count && n * hz < RATE * 0.42; n++) {
      sum += strength(n, gain) * Math.sin(n * phase);
    }
    return gain * sum;
  });
}

/**
 * If attack and release together exceed the duration, they overlap and the tone never reaches full
 * volume.
 */
const swell = (at: number, duration: number, attack: number, release: number) =>
  smoothstep(at, 0, attack) * (1 - smoothstep(at, duration - release, duration));

const vibration = (at: number, perSecond: number) => Math.sin(2 * Math.PI * perSecond * at);

/** A tone that starts slightly flat, with breath noise and a growing vibrato. */
export function flute({ hz, duration }: Tone): Samples {
  const vibrato = (at: number) => smoothstep(at, 0.25, 0.8) * vibration(at, 5);
  const gainAt = (at: number) => swell(at, duration, 0.09, 0.14) * (1 + 0.1 * vibrato(at));
  const hzAt = (at: number) => hz * (1 - 0.012 * Math.exp(-at / 0.03)) * (1 + 0.005 * vibrato(at));
  const tone = synthesize(duration, hzAt, gainAt, [0.62, 0.34, 0.16, 0.05, 0.03]);
  // The seed comes from the pitch, so equal notes get equal breath noise.
  const breath = filtered(whiteNoise(duration, Math.round(hz)), 'band', hz * 1.5, 1.4);
  return tone.map((sample, index) => {
    const at = index / RATE;
    const strength = 0.03 + 0.12 * Math.exp(-at / 0.04);
    return sample + strength * gainAt(at) * (breath[index] ?? 0);
  });
}

/** A louder tone has stronger overtones. */
export function horn({ hz, duration, force }: Tone): Samples {
  return synthesize(
    duration,
    (at) => hz * (1 - 0.02 * Math.exp(-at / 0.025)) * (1 + 0.003 * vibration(at, 5)),
    (at) => swell(at, duration, 0.05, 0.1),
    (n, gain) => (0.5 * (gain * force) ** (0.45 * (n - 1))) / n,
  );
}

/** Bowed strings or a humming choir: six voices, slightly detuned and delayed. */
export function ensemble(
  { hz, duration }: Tone,
  { attack, release, softness }: { attack: number; release: number; softness: number },
): Samples {
  // Each voice has its own vibrato speed and rises in 0.8 to 1.15 times the attack, so the six
  // don't move in step and sound like one. A4 is spread from about 437.8 to 442 Hz.
  const voices = [-0.0051, -0.0029, -0.0012, 0.0007, 0.0023, 0.0046].map((detune, voice) =>
    synthesize(
      duration,
      (at) => hz * (1 + detune + 0.0022 * vibration(at + voice * 0.31, 3.7 + 0.37 * voice)),
      (at) => swell(at, duration, attack * (0.8 + 0.07 * voice), release),
      (n) => 0.17 / n ** softness,
    ),
  );
  return silence(duration).map((_, index) =>
    voices.reduce((sum, voice) => sum + (voice[index] ?? 0), 0),
  );
}

/** A glass harmonica. */
export function glass({ hz, duration }: Tone): Samples {
  return synthesize(
    duration,
    () => hz,
    (at) => swell(at, duration, 0.6, 1),
    [0.8, 0.05, 0.14],
  );
}
