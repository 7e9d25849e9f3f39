import type { BandPlace } from '../body/band';
import { GRIPS, PLACES, type Posture, seated } from '../body/posture';
import { length, sub, type Vec } from '../body/vector';
import { interpolateCyclic } from './interpolate';

/** One cycle of an exercise. */
export type Movement = {
  seconds: number;
  /** Keyframes by their time, from 0 to 1. Missing fields are taken from the resting posture. */
  moments: Readonly<Record<number, Partial<Posture>>>;
  /** Repeats the movement mirrored, in the second half of the cycle. */
  bothSides?: boolean;
  /** The resting posture, if it differs from sitting upright. */
  rest?: Partial<Posture>;
  band?: BandPlace;
  /** The rotation of the chair in degrees, if it differs from the workout's. */
  turn?: number;
  /** The time that the poster shows, if it is not the keyframe farthest from sitting upright. */
  posterAt?: number;
};

/** Mirrors a position or a direction. */
export const flipped = ([x, y, z]: Vec): Vec => [0 - x, y, z];
/** Mirrors a rotation. */
const flippedRotation = ([forward, side, turn]: Vec): Vec => [forward, 0 - side, 0 - turn];

export function mirrored(pose: Posture): Posture {
  return {
    pelvis: flipped(pose.pelvis),
    hips: flippedRotation(pose.hips),
    chest: flippedRotation(pose.chest),
    head: flippedRotation(pose.head),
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

type Keyframe = { at: number; pose: Posture };

function keyframes(movement: Movement): Keyframe[] {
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

/** The posture at a time from 0 to 1. */
export function postureAt(movement: Movement, now: number): Posture {
  const moments = keyframes(movement);
  const times = moments.map(({ at }) => at);
  const number = (read: (pose: Posture) => number) =>
    interpolateCyclic(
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

/** The time that the poster shows: by default the keyframe farthest from sitting upright. */
export function posterMoment(movement: Movement): number {
  if (movement.posterAt !== undefined) return movement.posterAt;
  const distance = ({ pose }: Keyframe) =>
    PLACES.reduce((sum, field) => sum + length(sub(pose[field], seated[field])), 0);
  const [first, ...others] = keyframes(movement);
  if (!first) return 0;
  return others.reduce((best, key) => (distance(key) > distance(best) + 0.01 ? key : best), first)
    .at;
}
