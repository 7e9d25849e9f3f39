import type { BandPlace } from '@/figure/body/band';
import { GRIPS, PLACES, type Posture, seated } from '@/figure/body/posture';
import { length, sub, type Vec } from '@/figure/body/vector';

/** One cycle of an exercise. What a moment leaves out is as in the resting posture. */
export type Movement = {
  seconds: number;
  moments: Readonly<Record<number, Partial<Posture>>>;
  /** The second half of the cycle does the same on the other side. */
  bothSides?: boolean;
  /** The posture that everything begins from, where it is not sitting upright. */
  rest?: Partial<Posture>;
  band?: BandPlace;
  /** The moment that tells most, where it is not the one farthest from sitting still. */
  telling?: number;
};

const flipped = ([x, y, z]: Vec): Vec => [0 - x, y, z];
const leaning = ([forward, side, turn]: Vec): Vec => [forward, 0 - side, 0 - turn];

export function mirrored(pose: Posture): Posture {
  return {
    pelvis: flipped(pose.pelvis),
    hips: leaning(pose.hips),
    chest: leaning(pose.chest),
    head: leaning(pose.head),
    shoulderL: flipped(pose.shoulderR),
    shoulderR: flipped(pose.shoulderL),
    handL: flipped(pose.handR),
    handR: flipped(pose.handL),
    elbowL: flipped(pose.elbowR),
    elbowR: flipped(pose.elbowL),
    fingersL: flipped(pose.fingersR),
    fingersR: flipped(pose.fingersL),
    thumbL: flipped(pose.thumbR),
    thumbR: flipped(pose.thumbL),
    gripL: pose.gripR,
    gripR: pose.gripL,
    footL: flipped(pose.footR),
    footR: flipped(pose.footL),
    kneeL: flipped(pose.kneeR),
    kneeR: flipped(pose.kneeL),
    toesL: flipped(pose.toesR),
    toesR: flipped(pose.toesL),
  };
}

type Key = { at: number; pose: Posture };

function keys(movement: Movement): Key[] {
  const rest = { ...seated, ...movement.rest };
  const one = Object.entries(movement.moments)
    .map(([at, pose]) => ({ at: Number(at), pose: { ...rest, ...pose } }))
    .sort((a, b) => a.at - b.at);
  if (!movement.bothSides) return one;
  return [
    ...one.map(({ at, pose }) => ({ at: at / 2, pose })),
    ...one.map(({ at, pose }) => ({ at: 0.5 + at / 2, pose: mirrored(pose) })),
  ];
}

/**
 * A value on its way through the moments of a cycle: without a stop at those it only passes, and
 * never beyond the highest and the lowest of them.
 */
function flow(times: readonly number[], values: readonly number[], now: number): number {
  const count = times.length;
  const wrap = (index: number) => (index + count) % count;
  const span = (index: number) => {
    const [from = 0, to = 0] = [times[wrap(index)], times[wrap(index + 1)]];
    return to > from ? to - from : to - from + 1;
  };
  const rise = (index: number) =>
    ((values[wrap(index + 1)] ?? 0) - (values[wrap(index)] ?? 0)) / span(index);
  const slope = (index: number) => {
    const [before, after] = [rise(index - 1), rise(index)];
    return before * after <= 0 ? 0 : (2 * before * after) / (before + after);
  };
  const found = times.findIndex((time) => time > now);
  const from = wrap((found < 0 ? count : found) - 1);
  const long = span(from);
  const since = now - (times[from] ?? 0);
  const t = (since < 0 ? since + 1 : since) / long;
  const [a = 0, b = 0] = [values[from], values[wrap(from + 1)]];
  return (
    a * (1 + 2 * t) * (1 - t) ** 2 +
    b * (3 - 2 * t) * t ** 2 +
    long * (slope(from) * t * (1 - t) ** 2 - slope(from + 1) * t ** 2 * (1 - t))
  );
}

/** The posture at a fraction of the cycle. */
export function postureAt(movement: Movement, now: number): Posture {
  const moments = keys(movement);
  const times = moments.map(({ at }) => at);
  const number = (read: (pose: Posture) => number) =>
    flow(
      times,
      moments.map(({ pose }) => read(pose)),
      now,
    );
  const pose = { ...(moments[0]?.pose ?? seated) };
  for (const field of PLACES) {
    const axis = (index: 0 | 1 | 2) => number((moment) => moment[field][index]);
    pose[field] = [axis(0), axis(1), axis(2)];
  }
  for (const field of GRIPS) pose[field] = number((moment) => moment[field]);
  return pose;
}

/** The moment that shows best what is done: the one farthest from sitting still. */
export function tellingMoment(movement: Movement): number {
  if (movement.telling !== undefined) return movement.telling;
  const distance = ({ pose }: Key) =>
    PLACES.reduce((sum, field) => sum + length(sub(pose[field], seated[field])), 0);
  const [first, ...others] = keys(movement);
  if (!first) return 0;
  return others.reduce((best, key) => (distance(key) > distance(best) + 0.01 ? key : best), first)
    .at;
}
