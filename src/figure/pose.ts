/**
 * The posture of the seated instructor. Angles are in degrees. L is the side on the viewer's left
 * when the instructor faces the viewer.
 */
export type Pose = {
  /** Lean of the trunk, positive toward the R side. */
  torsoTilt: number;
  /** How far the trunk sinks, in units of the drawing. Who sits stays on the chair. */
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
  /** Which way the chest faces, positive toward the R side, and how much farther the head turns. */
  torsoTurn: number;
  headTurn: number;
  /** Positive bows from the hips, negative leans back. */
  torsoLean: number;
  /** How far the shoulders are drawn up and back, in units of the drawing. */
  shoulderRise: number;
  shoulderBack: number;
  /** How far the arm swings forward from where it is lifted to. */
  armSwingL: number;
  armSwingR: number;
  /** Which way the elbow bends: 0 on outward and up, 90 forward, 180 in across the body. */
  elbowTurnL: number;
  elbowTurnR: number;
  /** How much the hand lies on its thigh, wherever that is; at 1 the arm's angles tell nothing. */
  onThighL: number;
  onThighR: number;
  /** How far the hand is bent up at the wrist. */
  handBendL: number;
  handBendR: number;
  /** How far the hand is turned around the forearm, from where it hangs by itself: palm up, thumb out. */
  handTurnL: number;
  handTurnR: number;
  /** 0 is an open hand, 1 a fist. */
  gripL: number;
  gripR: number;
  /** How far the thigh is raised from the seat, and how far it opens to its own side. */
  thighLiftL: number;
  thighLiftR: number;
  thighOpenL: number;
  thighOpenR: number;
  /** Positive draws the toes up, negative points them. */
  toesL: number;
  toesR: number;
  /** How far the toes point to their own side. */
  toesOutL: number;
  toesOutR: number;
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
  torsoTurn: 0,
  headTurn: 0,
  torsoLean: 0,
  shoulderRise: 0,
  shoulderBack: 0,
  armSwingL: 0,
  armSwingR: 0,
  elbowTurnL: 0,
  elbowTurnR: 0,
  onThighL: 0,
  onThighR: 0,
  handBendL: 0,
  handBendR: 0,
  handTurnL: 0,
  handTurnR: 0,
  gripL: 0,
  gripR: 0,
  thighLiftL: 0,
  thighLiftR: 0,
  thighOpenL: 0,
  thighOpenR: 0,
  toesL: 0,
  toesR: 0,
  toesOutL: 0,
  toesOutR: 0,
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
    torsoTurn: [-50, 50],
    headTurn: [-60, 60],
    torsoLean: [-15, 45],
    shoulderRise: [-2, 5],
    shoulderBack: [-3, 3],
    armSwingL: [-60, 170],
    armSwingR: [-60, 170],
    elbowTurnL: [0, 180],
    elbowTurnR: [0, 180],
    onThighL: [0, 1],
    onThighR: [0, 1],
    handBendL: [-90, 90],
    handBendR: [-90, 90],
    handTurnL: [-60, 180],
    handTurnR: [-60, 180],
    gripL: [0, 1],
    gripR: [0, 1],
    thighLiftL: [-30, 50],
    thighLiftR: [-30, 50],
    thighOpenL: [-15, 45],
    thighOpenR: [-15, 45],
    toesL: [-45, 45],
    toesR: [-45, 45],
    toesOutL: [-30, 30],
    toesOutR: [-30, 30],
  };

const fields = Object.keys(POSE_LIMITS) as (keyof Pose)[];

export function mapPose(value: (field: keyof Pose) => number): Pose {
  const pose = { ...NEUTRAL_POSE };
  for (const field of fields) pose[field] = value(field);
  return pose;
}

export function clamp(value: number, low: number, high: number): number {
  return Math.min(high, Math.max(low, value));
}

/** Whatever is missing or not a number becomes neutral: a figure is always drawn. */
export function clampPose(pose: { readonly [Field in keyof Pose]?: unknown }): Pose {
  return mapPose((field) => {
    const value = pose[field];
    const [low, high] = POSE_LIMITS[field];
    return typeof value === 'number' && Number.isFinite(value)
      ? clamp(value, low, high)
      : NEUTRAL_POSE[field];
  });
}

/** What points the other way in a mirror. Everything else changes sides or stays. */
const pointing = ['torsoTilt', 'headTilt', 'torsoTurn', 'headTurn'] as const;

const otherSide = (field: keyof Pose): keyof Pose =>
  field.replace(/[LR]$/, (side) => (side === 'L' ? 'R' : 'L')) as keyof Pose;

const mirrored = fields.map((field) => [field, otherSide(field)] as const);

export function mirrorPose(pose: Pose): Pose {
  const mirror = { ...pose };
  for (const [field, source] of mirrored) mirror[field] = pose[source];
  for (const field of pointing) mirror[field] = 0 - pose[field];
  return mirror;
}
