import type { BandPlace } from './body/band';
import { byChest, type Posture, seated } from './body/posture';
import { BONES } from './body/skeleton';
import {
  across,
  add,
  along,
  between,
  cross,
  type Frame,
  sub,
  times,
  turned,
  unit,
  upright,
  type Vec,
} from './body/vector';
import { clampPose, type Pose } from './pose';

type Side = 'L' | 'R';

const outward = (side: Side): 1 | -1 => (side === 'L' ? -1 : 1);

const radians = (degrees: number): number => (degrees * Math.PI) / 180;

/** `degrees` from `a` toward `b`, which stand at a right angle. */
const bent = (a: Vec, b: Vec, degrees: number): Vec =>
  add(times(a, Math.cos(radians(degrees))), times(b, Math.sin(radians(degrees))));

/** How high an ankle is whose foot stands on the floor. */
const FLOOR = 9;

function legOf(pose: Pose, side: Side) {
  const out = outward(side);
  const aside = (degrees: number) =>
    bent([0, 0, 1], [out, 0, 0], degrees + pose[`thighOpen${side}`]);
  const forward = 72 * Math.min(1, pose[`kneeLift${side}`] / 0.65) ** 0.6;
  const hip = add(seated.pelvis, [out * 9, -3, 0]);
  const thigh = bent(aside(5), [0, 1, 0], pose[`thighLift${side}`] - 4);
  const knee = add(hip, times(thigh, BONES.thigh));
  const [x, y, z] = add(knee, times(bent([0, -1, 0], aside(5), forward), BONES.shin));
  const foot: Vec = [x, Math.max(FLOOR, y), z];
  const ahead = aside(12 + pose[`toesOut${side}`]);
  return {
    foot,
    toes: bent(ahead, [0, 1, 0], 0.7 * forward + pose[`toes${side}`]),
    /** Where a hand lies on the thigh; whoever bows slides it toward the knee. */
    lap: add(add(hip, times(thigh, 34 + 0.25 * pose.torsoLean)), [out * 4, 11, 0]),
  };
}

/** The two bones of an arm by where they point. */
function armBones(pose: Pose, side: Side, frame: Frame): [upper: Vec, lower: Vec] {
  const lift = radians(pose[`armLift${side}`]);
  const bend = radians(pose[`elbow${side}`]);
  const swing = radians(pose[`armSwing${side}`]);
  const turn = radians(pose[`elbowTurn${side}`]);
  const flat = 1 - 0.55 * pose[`armDepth${side}`];
  const bone = (aside: number, down: number, forward: number): Vec =>
    along(frame, [
      outward(side) * aside * flat,
      (forward * Math.sin(swing) - down * Math.cos(swing)) * flat,
      (forward * Math.cos(swing) + down * Math.sin(swing)) * flat + Math.sqrt(1 - flat ** 2),
    ]);
  const sideways = Math.sin(bend) * Math.cos(turn);
  return [
    bone(Math.sin(lift), Math.cos(lift), 0),
    bone(
      Math.sin(lift) * Math.cos(bend) + Math.cos(lift) * sideways,
      Math.cos(lift) * Math.cos(bend) - Math.sin(lift) * sideways,
      Math.sin(bend) * Math.sin(turn),
    ),
  ];
}

type Trunk = Pick<Posture, 'pelvis' | 'hips' | 'chest' | 'head'>;

/** Who sinks rolls the pelvis back and grows round; who bends aside does so all along the spine. */
function trunkOf({ torsoTilt, torsoLean, torsoTurn, torsoShift, ...pose }: Pose): Trunk {
  const [sunk, tall] = [Math.max(0, torsoShift), Math.max(0, -torsoShift)];
  return {
    pelvis: add(seated.pelvis, [0, 0.5 * tall, 0.5 * sunk]),
    hips: [0.75 * torsoLean - 3.2 * sunk, 0.35 * torsoTilt, 0.1 * torsoTurn],
    chest: [torsoLean + 5 * sunk - 1.5 * tall, 1.4 * torsoTilt, torsoTurn],
    head: [
      2 + 0.45 * torsoLean + 1.5 * pose.headNod,
      1.4 * torsoTilt + 1.7 * pose.headTilt,
      torsoTurn + pose.headTurn,
    ],
  };
}

function armOf(pose: Pose, side: Side, trunk: Trunk, lap: Vec) {
  const out = outward(side);
  const { shoulderRise, shoulderBack } = pose;
  const shoulder: Vec = [-0.2 * out * shoulderRise, 2 * shoulderRise, -2 * shoulderBack];
  const from = byChest(trunk, add([out * 17, -10.5, 0], shoulder));
  // Arms go along with a chest that turns or bends aside, not with one that bows.
  const frame = turned(upright, [0, trunk.chest[1], trunk.chest[2]]);
  const [upper, lower] = armBones(pose, side, frame);
  const elbow = add(from, times(upper, BONES.upperArm));
  const hand = add(elbow, times(lower, BONES.foreArm));
  // The elbow of a straight arm points outward, down and back.
  const bend = add(sub(elbow, between(from, hand, 0.5)), [out * 0.2, -0.2, -0.3]);
  const handTurn = pose[`handTurn${side}`];
  const turnedUp = (thumb: Vec, fingers: Vec): Vec =>
    bent(thumb, times(cross(fingers, thumb), -out), handTurn);
  const thumb = turnedUp(across(along(frame, [-0.8 * out, 0.3, 0.8]), lower), lower);
  const back = times(cross(lower, thumb), -out);
  const onThigh = pose[`onThigh${side}`];
  const alongThigh = unit([out * -0.15, -0.25, 1]);
  return {
    shoulder,
    hand: between(hand, lap, onThigh),
    elbow: between(unit(bend), [out * 0.8, -0.4, -0.6], onThigh),
    fingers: between(bent(lower, back, pose[`handBend${side}`]), alongThigh, onThigh),
    thumb: between(thumb, turnedUp(across([-out, 0.2, 0.3], alongThigh), alongThigh), onThigh),
  };
}

/** Where nobody holds the band. */
const ON_LEGS: readonly BandPlace[] = ['above knees', 'around ankle'];

/** What the angles of a pose come to: how the spine curves, and where hands and feet are. */
export function postureOf(anyPose: Pose, band?: BandPlace): Posture {
  const pose = clampPose(anyPose);
  const trunk = trunkOf(pose);
  const [legL, legR] = [legOf(pose, 'L'), legOf(pose, 'R')];
  const [armL, armR] = [armOf(pose, 'L', trunk, legL.lap), armOf(pose, 'R', trunk, legR.lap)];
  const grip = band && !ON_LEGS.includes(band) ? 1 : 0;
  return {
    ...seated,
    ...trunk,
    shoulderL: armL.shoulder,
    shoulderR: armR.shoulder,
    handL: armL.hand,
    handR: armR.hand,
    elbowL: armL.elbow,
    elbowR: armR.elbow,
    fingersL: armL.fingers,
    fingersR: armR.fingers,
    thumbL: armL.thumb,
    thumbR: armR.thumb,
    gripL: Math.max(grip, pose.gripL),
    gripR: Math.max(grip, pose.gripR),
    footL: legL.foot,
    footR: legR.foot,
    toesL: legL.toes,
    toesR: legR.toes,
  };
}
