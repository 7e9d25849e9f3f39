import { add, along, times, turned, upright, type Vec } from './vector';

export const PLACES = [
  'pelvis',
  // Rotations of hips, chest and head relative to the room: forward, sideways, around.
  'hips',
  'chest',
  'head',
  // Offsets from the shoulders' resting position.
  'shoulderL',
  'shoulderR',
  'handL',
  'handR',
  'elbowL',
  'elbowR',
  'fingersL',
  'fingersR',
  'thumbL',
  'thumbR',
  'footL',
  'footR',
  'kneeL',
  'kneeR',
  'toesL',
  'toesR',
] as const;

/** 0 is an open hand, 1 a fist. */
export const GRIPS = ['gripL', 'gripR'] as const;

/**
 * A posture in centimetres and degrees, facing the viewer; L is on the viewer's left. Hands and
 * feet have positions, elbows and knees the directions in which they bend.
 */
export type Posture = Record<(typeof PLACES)[number], Vec> & Record<(typeof GRIPS)[number], number>;

export const seated: Posture = {
  pelvis: [0, 56, 0],
  hips: [0, 0, 0],
  chest: [0, 0, 0],
  head: [2, 0, 0],
  shoulderL: [0, 0, 0],
  shoulderR: [0, 0, 0],
  handL: [-14, 63, 33],
  handR: [14, 63, 33],
  elbowL: [-0.8, -0.4, -0.6],
  elbowR: [0.8, -0.4, -0.6],
  fingersL: [0.25, -0.25, 1],
  fingersR: [-0.25, -0.25, 1],
  thumbL: [1, 0.2, 0.3],
  thumbR: [-1, 0.2, 0.3],
  gripL: 0,
  gripR: 0,
  footL: [-13, 9, 42],
  footR: [13, 9, 42],
  kneeL: [-0.2, 1, 0.6],
  kneeR: [0.2, 1, 0.6],
  toesL: [-0.25, 0, 1],
  toesR: [0.25, 0, 1],
};

export const standing: Posture = {
  ...seated,
  pelvis: [0, 96, 0],
  handL: [-25, 85, 5],
  handR: [25, 85, 5],
  elbowL: [-0.6, 0, -1],
  elbowR: [0.6, 0, -1],
  fingersL: [0.1, -1, 0.2],
  fingersR: [-0.1, -1, 0.2],
  thumbL: [1, 0, 0.7],
  thumbR: [-1, 0, 0.7],
  footL: [-12, 9, -2],
  footR: [12, 9, -2],
  kneeL: [-0.1, 0, 1],
  kneeR: [0.1, 0, 1],
};

/** A point relative to the base of the neck, which moves with the chest. */
export function byChest(pose: Partial<Posture>, local: Vec): Vec {
  const { pelvis, hips, chest } = { ...seated, ...pose };
  const waist = add(pelvis, times(turned(upright, hips).up, 17));
  return add(waist, along(turned(upright, chest), add(local, [0, 33, 0])));
}
