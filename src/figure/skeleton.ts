import { clampPose, type Pose } from './pose';

export type Point = { x: number; y: number };

export type FigureJoints = {
  head: Point;
  neck: Point;
  pelvis: Point;
  shoulderL: Point;
  elbowL: Point;
  wristL: Point;
  shoulderR: Point;
  elbowR: Point;
  wristR: Point;
  hipL: Point;
  kneeL: Point;
  ankleL: Point;
  hipR: Point;
  kneeR: Point;
  ankleR: Point;
  /** The thickness of an arm, from 1 to 1.8 as it reaches toward the viewer. */
  armWeightL: number;
  armWeightR: number;
};

export const SEGMENTS = {
  torso: 24,
  neck: 4,
  headRadius: 6,
  shoulderHalfWidth: 9.5,
  upperArm: 12,
  foreArm: 11,
  hipHalfWidth: 6.5,
  thighDrop: 8,
  thighSpread: 4,
  shin: 22,
} as const;

export const PELVIS: Readonly<Point> = { x: 50, y: 60 };

export const CHAIR = { seatTop: 62, seatBottom: 66, floor: 92, backTop: 26 } as const;

/** The direction of "outward" on the x axis: -1 on the viewer's left, 1 on the right. */
export type Side = -1 | 1;

export const shifted = (point: Point, x: number, y: number): Point => ({
  x: point.x + x,
  y: point.y + y,
});

/** The point `length` away from `from`; 0 degrees is up, 90 toward the viewer's right. */
function along(from: Point, degrees: number, length: number): Point {
  const angle = (degrees * Math.PI) / 180;
  return shifted(from, Math.sin(angle) * length, -Math.cos(angle) * length);
}

function solveArm(shoulder: Point, side: Side, lift: number, bend: number, depth: number) {
  const foreshortening = 1 - 0.55 * depth;
  const upperAngle = side * (180 - lift);
  const elbow = along(shoulder, upperAngle, SEGMENTS.upperArm * foreshortening);
  const wrist = along(elbow, upperAngle - side * bend, SEGMENTS.foreArm * foreshortening);
  return { elbow, wrist, weight: 1 + 0.8 * depth };
}

function solveLeg(pelvis: Point, side: Side, lift: number) {
  const hip = shifted(pelvis, side * SEGMENTS.hipHalfWidth, 0);
  const knee = shifted(hip, side * SEGMENTS.thighSpread, SEGMENTS.thighDrop);
  const ankle = shifted(knee, side * 4 * lift, SEGMENTS.shin * (1 - 0.5 * lift));
  return { hip, knee, ankle };
}

/** Computes the joint positions of a pose. */
export function solve(unclamped: Pose): FigureJoints {
  const pose = clampPose(unclamped);
  const pelvis = shifted(PELVIS, 0, pose.torsoShift);
  const neck = along(pelvis, pose.torsoTilt, SEGMENTS.torso);
  const levelHead = along(
    neck,
    pose.torsoTilt + pose.headTilt,
    SEGMENTS.neck + SEGMENTS.headRadius,
  );
  const shoulderL = along(neck, pose.torsoTilt - 90, SEGMENTS.shoulderHalfWidth);
  const shoulderR = along(neck, pose.torsoTilt + 90, SEGMENTS.shoulderHalfWidth);
  const armL = solveArm(shoulderL, -1, pose.armLiftL, pose.elbowL, pose.armDepthL);
  const armR = solveArm(shoulderR, 1, pose.armLiftR, pose.elbowR, pose.armDepthR);
  const legL = solveLeg(pelvis, -1, pose.kneeLiftL);
  const legR = solveLeg(pelvis, 1, pose.kneeLiftR);
  return {
    head: shifted(levelHead, 0, 0.12 * pose.headNod),
    neck,
    pelvis,
    shoulderL,
    elbowL: armL.elbow,
    wristL: armL.wrist,
    shoulderR,
    elbowR: armR.elbow,
    wristR: armR.wrist,
    hipL: legL.hip,
    kneeL: legL.knee,
    ankleL: legL.ankle,
    hipR: legR.hip,
    kneeR: legR.knee,
    ankleR: legR.ankle,
    armWeightL: armL.weight,
    armWeightR: armR.weight,
  };
}
