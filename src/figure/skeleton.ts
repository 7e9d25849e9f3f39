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
  /** How much thicker an arm is drawn that reaches toward the viewer, 1 to 1.8. */
  armWeightL: number;
  armWeightR: number;
  /** From where the instructor is seen; `facing` tells it of chest and face, 0 at the viewer. */
  view: View;
  facing: { chest: number; head: number; nod: number };
  handBendL: number;
  handBendR: number;
  toesL: number;
  toesR: number;
  /** What lies on the floor below each foot. */
  floorL: Point;
  floorR: Point;
};

/** What moves forward is seen best from the side: the chair then faces the viewer's left. */
export type View = 'front' | 'side';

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

/** Which way is outward: -1 on the viewer's left, 1 on the right. */
export type Side = -1 | 1;

/** A point of the room; z is how near it is to the viewer that the chair faces. */
export type Spot = Point & { z: number };

const SIDE_TURN = 55;

/** The viewer looks down a little, so that what is nearer stands lower in the picture. */
const LOWER_WHEN_NEAR = 0.2;

const FLOOR = 89.5;

const [cosTurn, sinTurn] = [
  Math.cos((SIDE_TURN * Math.PI) / 180),
  Math.sin((SIDE_TURN * Math.PI) / 180),
];

const seen: Record<View, (spot: Spot) => Point> = {
  front: ({ x, y, z }) => ({ x, y: y + LOWER_WHEN_NEAR * z }),
  side: ({ x, y, z }) => {
    // Turned around the middle of chair and legs, which so keep their place in the picture.
    const [aside, ahead] = [x - PELVIS.x, z - 8];
    const near = 8 + ahead * cosTurn + aside * sinTurn;
    return { x: PELVIS.x + aside * cosTurn - ahead * sinTurn, y: y + 0.12 * near };
  },
};

export const project = (view: View): ((spot: Spot) => Point) => seen[view];

const radians = (degrees: number): number => (degrees * Math.PI) / 180;

const moved = (from: Spot, x: number, y: number, z = 0): Spot => ({
  x: from.x + x,
  y: from.y + y,
  z: from.z + z,
});

/** 0 degrees points straight up, 90 toward the viewer's right; `lean` bows toward the viewer. */
function along(from: Spot, degrees: number, length: number, lean = 0): Spot {
  const up = Math.cos(radians(degrees)) * length;
  const across = Math.sin(radians(degrees)) * length;
  return moved(from, across, -up * Math.cos(radians(lean)), up * Math.sin(radians(lean)));
}

type ArmAngles = {
  lift: number;
  bend: number;
  depth: number;
  swing: number;
  bendTurn: number;
};

/** `turn` is that of the chest, which takes the arms along. */
function solveArm(shoulder: Spot, side: Side, angles: ArmAngles, turn: number) {
  const [lift, bend, swing] = [radians(angles.lift), radians(angles.bend), radians(angles.swing)];
  const bendTurn = radians(angles.bendTurn);
  const foreshortening = 1 - 0.55 * angles.depth;
  const nearer = Math.sqrt(1 - foreshortening ** 2);
  const [cosChest, sinChest] = [Math.cos(radians(turn)), Math.sin(radians(turn))];

  /** Each bone by how far it points outward, down and forward before the arm swings. */
  const bone = (from: Spot, length: number, out: number, down: number, forward: number) => {
    const flat = foreshortening * length;
    const outward = side * out * flat;
    const ahead = (forward * Math.cos(swing) + down * Math.sin(swing)) * flat;
    const near = nearer * length;
    return moved(
      from,
      outward * cosChest + (ahead + near) * sinChest,
      (down * Math.cos(swing) - forward * Math.sin(swing)) * flat - LOWER_WHEN_NEAR * near,
      (ahead + near) * cosChest - outward * sinChest,
    );
  };
  const aside = Math.sin(bend) * Math.cos(bendTurn);
  const elbow = bone(shoulder, SEGMENTS.upperArm, Math.sin(lift), Math.cos(lift), 0);
  const wrist = bone(
    elbow,
    SEGMENTS.foreArm,
    Math.sin(lift) * Math.cos(bend) + Math.cos(lift) * aside,
    Math.cos(lift) * Math.cos(bend) - Math.sin(lift) * aside,
    Math.sin(bend) * Math.sin(bendTurn),
  );
  return { elbow, wrist };
}

type LegAngles = { shinLift: number; thighLift: number; thighOpen: number };

function solveLeg(side: Side, { shinLift, thighLift, thighOpen }: LegAngles) {
  const { thighDrop, thighSpread, shin } = SEGMENTS;
  const hip: Spot = { ...PELVIS, x: PELVIS.x + side * SEGMENTS.hipHalfWidth, z: 0 };
  const [ahead, drop] = [thighDrop / (2 * LOWER_WHEN_NEAR), thighDrop / 2];
  const [lift, open] = [radians(thighLift), radians(thighOpen)];
  const forward = ahead * Math.cos(lift) + drop * Math.sin(lift);
  const knee = moved(
    hip,
    side * (thighSpread * Math.cos(open) + forward * Math.sin(open)),
    drop * Math.cos(lift) - ahead * Math.sin(lift),
    forward * Math.cos(open) - thighSpread * Math.sin(open),
  );
  // From the front a lower leg only grows shorter; from the side it has to keep its length, and is
  // straight where exercises straighten it.
  const near = shin * Math.sin(radians(72 * Math.min(1, shinLift / 0.65) ** 0.6));
  const ankle = moved(
    knee,
    side * 4 * shinLift,
    shin * (1 - 0.5 * shinLift) - LOWER_WHEN_NEAR * near,
    near,
  );
  return { hip, knee, ankle };
}

export function solve(anyPose: Pose, view: View = 'front'): FigureJoints {
  const pose = clampPose(anyPose);
  const { torsoTilt, torsoLean, torsoTurn, headNod } = pose;
  const pelvis: Spot = { ...PELVIS, z: 0 };
  const neck = moved(along(pelvis, torsoTilt, SEGMENTS.torso, torsoLean), 0, pose.torsoShift);
  const levelHead = along(
    neck,
    torsoTilt + pose.headTilt,
    SEGMENTS.neck + SEGMENTS.headRadius,
    torsoLean,
  );
  const chin = 0.15 * headNod;
  const head = moved(levelHead, 0, 0.12 * headNod - LOWER_WHEN_NEAR * chin, chin);
  const shoulder = (side: Side): Spot => {
    const { x, y } = along({ x: 0, y: 0, z: 0 }, torsoTilt + 90, side * SEGMENTS.shoulderHalfWidth);
    const turn = radians(torsoTurn);
    return moved(neck, x * Math.cos(turn), y - pose.shoulderRise, -x * Math.sin(turn));
  };
  const [shoulderL, shoulderR] = [shoulder(-1), shoulder(1)];
  const armL = solveArm(
    shoulderL,
    -1,
    {
      lift: pose.armLiftL,
      bend: pose.elbowL,
      depth: pose.armDepthL,
      swing: pose.armSwingL,
      bendTurn: pose.elbowTurnL,
    },
    torsoTurn,
  );
  const armR = solveArm(
    shoulderR,
    1,
    {
      lift: pose.armLiftR,
      bend: pose.elbowR,
      depth: pose.armDepthR,
      swing: pose.armSwingR,
      bendTurn: pose.elbowTurnR,
    },
    torsoTurn,
  );
  const legL = solveLeg(-1, {
    shinLift: pose.kneeLiftL,
    thighLift: pose.thighLiftL,
    thighOpen: pose.thighOpenL,
  });
  const legR = solveLeg(1, {
    shinLift: pose.kneeLiftR,
    thighLift: pose.thighLiftR,
    thighOpen: pose.thighOpenR,
  });
  const at = project(view);
  const chest = torsoTurn - (view === 'side' ? SIDE_TURN : 0);
  return {
    head: at(head),
    neck: at(neck),
    pelvis: at(pelvis),
    shoulderL: at(shoulderL),
    elbowL: at(armL.elbow),
    wristL: at(armL.wrist),
    shoulderR: at(shoulderR),
    elbowR: at(armR.elbow),
    wristR: at(armR.wrist),
    hipL: at(legL.hip),
    kneeL: at(legL.knee),
    ankleL: at(legL.ankle),
    hipR: at(legR.hip),
    kneeR: at(legR.knee),
    ankleR: at(legR.ankle),
    armWeightL: 1 + 0.8 * pose.armDepthL,
    armWeightR: 1 + 0.8 * pose.armDepthR,
    view,
    facing: { chest, head: chest + pose.headTurn, nod: 2 * headNod + torsoLean },
    handBendL: pose.handBendL,
    handBendR: pose.handBendR,
    toesL: pose.toesL,
    toesR: pose.toesR,
    floorL: at({ ...legL.ankle, y: FLOOR }),
    floorR: at({ ...legR.ankle, y: FLOOR }),
  };
}
