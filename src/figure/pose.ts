/**
 * The posture of the seated instructor, seen from the front. Angles are in degrees. L is the side
 * on the viewer's left.
 */
export type Pose = {
  /** Lean of the trunk, positive toward the R side. */
  torsoTilt: number;
  /** How far the whole figure sinks, in units of the drawing. */
  torsoShift: number;
  headTilt: number;
  /** Positive brings the chin toward the chest. */
  headNod: number;
  /** 0 hangs down, 90 points out to the arm's own side, 180 up. */
  armLiftL: number;
  armLiftR: number;
  elbowL: number;
  elbowR: number;
  /** How far the arm reaches toward the viewer, 0 to 1. */
  armDepthL: number;
  armDepthR: number;
  /** How far the lower leg is brought forward, 0 to 1. */
  kneeLiftL: number;
  kneeLiftR: number;
};

export const NEUTRAL_POSE: Readonly<Pose> = {
  torsoTilt: 0,
  torsoShift: 0,
  headTilt: 0,
  headNod: 0,
  armLiftL: 8,
  armLiftR: 8,
  elbowL: 20,
  elbowR: 20,
  armDepthL: 0,
  armDepthR: 0,
  kneeLiftL: 0,
  kneeLiftR: 0,
};

export const POSE_LIMITS: { readonly [Field in keyof Pose]: readonly [low: number, high: number] } =
  {
    torsoTilt: [-22, 22],
    torsoShift: [-6, 8],
    headTilt: [-18, 18],
    headNod: [-12, 22],
    armLiftL: [-10, 180],
    armLiftR: [-10, 180],
    elbowL: [0, 150],
    elbowR: [0, 150],
    armDepthL: [0, 1],
    armDepthR: [0, 1],
    kneeLiftL: [0, 1],
    kneeLiftR: [0, 1],
  };

export function mapPose(value: (field: keyof Pose) => number): Pose {
  return {
    torsoTilt: value('torsoTilt'),
    torsoShift: value('torsoShift'),
    headTilt: value('headTilt'),
    headNod: value('headNod'),
    armLiftL: value('armLiftL'),
    armLiftR: value('armLiftR'),
    elbowL: value('elbowL'),
    elbowR: value('elbowR'),
    armDepthL: value('armDepthL'),
    armDepthR: value('armDepthR'),
    kneeLiftL: value('kneeLiftL'),
    kneeLiftR: value('kneeLiftR'),
  };
}

export function clamp(value: number, low: number, high: number): number {
  return Math.min(high, Math.max(low, value));
}

/** Limits a pose to what can be drawn; missing fields and invalid numbers become neutral. */
export function clampPose(pose: { readonly [Field in keyof Pose]?: unknown }): Pose {
  return mapPose((field) => {
    const value = pose[field];
    const [low, high] = POSE_LIMITS[field];
    return typeof value === 'number' && Number.isFinite(value)
      ? clamp(value, low, high)
      : NEUTRAL_POSE[field];
  });
}

export function mirrorPose<T extends Pose>(pose: T): T {
  return {
    ...pose,
    torsoTilt: 0 - pose.torsoTilt,
    headTilt: 0 - pose.headTilt,
    armLiftL: pose.armLiftR,
    armLiftR: pose.armLiftL,
    elbowL: pose.elbowR,
    elbowR: pose.elbowL,
    armDepthL: pose.armDepthR,
    armDepthR: pose.armDepthL,
    kneeLiftL: pose.kneeLiftR,
    kneeLiftR: pose.kneeLiftL,
  };
}
