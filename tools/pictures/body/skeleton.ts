import type { Posture } from './posture';
import {
  across,
  add,
  along,
  between,
  cross,
  dot,
  type Frame,
  length,
  sub,
  times,
  turned,
  unit,
  upright,
  type Vec,
} from './vector';

export type Arm = {
  shoulder: Vec;
  elbow: Vec;
  wrist: Vec;
  fingers: Vec;
  thumb: Vec;
  /** The direction that the palm faces. */
  palm: Vec;
  grip: number;
};
export type Leg = { hip: Vec; knee: Vec; ankle: Vec; toes: Vec };
export type Skeleton = {
  /** The position of the person, and the direction of the chair. */
  at: Vec;
  facing: Frame;
  pelvis: Vec;
  waist: Vec;
  neck: Vec;
  skull: Vec;
  hips: Frame;
  chest: Frame;
  head: Frame;
  arms: readonly [Arm, Arm];
  legs: readonly [Leg, Leg];
};

/** A person's position and rotation in the room. */
type Place = { at: Vec; turn: number; shoulderHalfWidth: number };

const BONES = { upperArm: 29, foreArm: 25, thigh: 43, shin: 41 };

/**
 * Inverse kinematics for two bones: the middle joint, bent toward `pole`, and the end, which stops
 * short of a target out of reach.
 */
function solveTwoBones(
  from: Vec,
  target: Vec,
  pole: Vec,
  first: number,
  second: number,
): [Vec, Vec] {
  const axis = unit(sub(target, from));
  const span = Math.min(length(sub(target, from)), (first + second) * 0.998);
  const on = (first ** 2 - second ** 2 + span ** 2) / (2 * span);
  const out = Math.sqrt(Math.max(0, first ** 2 - on ** 2));
  const joint = add(add(from, times(axis, on)), times(across(pole, axis), out));
  return [joint, add(from, times(axis, span))];
}

/** Computes the joints of a posture. */
export function skeleton(pose: Posture, place: Place): Skeleton {
  const root = turned(upright, [0, 0, place.turn]);
  const turn = (vec: Vec): Vec => along(root, vec);
  const put = (vec: Vec): Vec => add(place.at, turn(vec));
  const frame = (angles: Vec): Frame => {
    const { right, up, front } = turned(upright, angles);
    return { right: turn(right), up: turn(up), front: turn(front) };
  };
  const [hips, chest, head] = [frame(pose.hips), frame(pose.chest), frame(pose.head)];
  const pelvis = put(pose.pelvis);
  const waist = add(pelvis, times(hips.up, 17));
  const neck = add(waist, times(chest.up, 33));
  const nape = between(chest.up, head.up, 0.5);

  const arm = (side: -1 | 1): Arm => {
    const left = side < 0;
    const offset = left ? pose.shoulderL : pose.shoulderR;
    const resting: Vec = [side * place.shoulderHalfWidth, -10.5, 0];
    const target = put(left ? pose.handL : pose.handR);
    const hanging = add(neck, along(chest, add(resting, offset)));
    // A raised arm lifts the shoulder.
    const raised = Math.max(0, dot(unit(sub(target, hanging)), chest.up));
    const shoulder = add(hanging, along(chest, [-2 * side * raised, 5 * raised, 0]));
    const pole = turn(left ? pose.elbowL : pose.elbowR);
    const [elbow, wrist] = solveTwoBones(shoulder, target, pole, BONES.upperArm, BONES.foreArm);
    const fingers = unit(turn(left ? pose.fingersL : pose.fingersR));
    const thumb = across(turn(left ? pose.thumbL : pose.thumbR), fingers);
    const palm = times(cross(fingers, thumb), side);
    return { shoulder, elbow, wrist, fingers, thumb, palm, grip: left ? pose.gripL : pose.gripR };
  };
  const leg = (side: -1 | 1): Leg => {
    const left = side < 0;
    const hip = add(pelvis, along(hips, [side * 9, -3, 0]));
    const target = put(left ? pose.footL : pose.footR);
    const pole = turn(left ? pose.kneeL : pose.kneeR);
    const [knee, ankle] = solveTwoBones(hip, target, pole, BONES.thigh, BONES.shin);
    return { hip, knee, ankle, toes: unit(turn(left ? pose.toesL : pose.toesR)) };
  };
  return {
    at: place.at,
    facing: root,
    pelvis,
    waist,
    neck,
    skull: add(add(neck, times(nape, 6)), along(head, [0, 9.5, 2.5])),
    hips,
    chest,
    head,
    arms: [arm(-1), arm(1)],
    legs: [leg(-1), leg(1)],
  };
}
