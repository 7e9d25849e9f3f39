import { describe, expect, test } from 'vitest';
import { type Motion, poseAt, staticPose } from './motion';
import { clampPose, NEUTRAL_POSE, type Pose } from './pose';
import { solve } from './skeleton';

const seated = (pose: Partial<Pose>) => solve({ ...NEUTRAL_POSE, ...pose });

describe('joints', () => {
  test.each([
    { pose: {}, joint: 'head', x: 50, y: 26 },
    { pose: {}, joint: 'elbowL', x: 38.83, y: 47.88 },
    { pose: {}, joint: 'wristR', x: 66.33, y: 57.6 },
    { pose: {}, joint: 'ankleL', x: 39.5, y: 90 },
    { pose: { armLiftR: 90, elbowR: 0 }, joint: 'wristR', x: 82.5, y: 36 },
    { pose: { armLiftR: 90, elbowR: 90 }, joint: 'wristR', x: 71.5, y: 25 },
    { pose: { armLiftR: 180, elbowR: 0 }, joint: 'wristR', x: 59.5, y: 13 },
    { pose: { armDepthR: 1 }, joint: 'wristR', x: 62.58, y: 45.72 },
    { pose: { kneeLiftR: 1 }, joint: 'ankleR', x: 64.5, y: 79 },
    { pose: { torsoShift: 5 }, joint: 'ankleR', x: 60.5, y: 95 },
    { pose: { headNod: 20 }, joint: 'head', x: 50, y: 28.4 },
    { pose: { torsoTilt: 10 }, joint: 'head', x: 55.9, y: 26.52 },
    { pose: { torsoTilt: 10 }, joint: 'shoulderL', x: 44.81, y: 34.71 },
  ] as const)('$joint of $pose', ({ pose, joint, x, y }) => {
    const point = seated(pose)[joint];
    expect(point.x).toBeCloseTo(x, 2);
    expect(point.y).toBeCloseTo(y, 2);
  });
});

test('limits a pose, and replaces invalid values by neutral ones', () => {
  const invalid = { armLiftR: 200, torsoTilt: -30, headNod: Number.NaN, elbowL: '90', extra: 1 };
  expect(clampPose(invalid)).toEqual({ ...NEUTRAL_POSE, armLiftR: 180, torsoTilt: -22 });
});

const raise: Motion = {
  loopMs: 4000,
  frames: [
    { at: 0, pose: { armLiftL: 8 } },
    { at: 0.5, pose: { armLiftL: 98, torsoTilt: 10 } },
  ],
};

describe('poseAt', () => {
  test.each([
    { phase: 0.125, armLiftL: 19.25 },
    { phase: 0.5, armLiftL: 98 },
    { phase: 0.75, armLiftL: 53 },
    { phase: -0.25, armLiftL: 53 },
    { phase: 1.25, armLiftL: 53 },
  ])(
    'interpolates between keyframes, also across the end of the loop ($phase)',
    ({ phase, armLiftL }) => {
      expect(poseAt(raise, phase).armLiftL).toBeCloseTo(armLiftL);
    },
  );

  test.each([
    { phase: 0.75, armLiftL: 53, armLiftR: 8, torsoTilt: 5 },
    { phase: 1.5, armLiftL: 8, armLiftR: 98, torsoTilt: -10 },
    { phase: 1.75, armLiftL: 8, armLiftR: 53, torsoTilt: -5 },
  ])('mirrors the second cycle of an alternating motion ($phase)', ({ phase, ...expected }) => {
    expect(poseAt({ ...raise, alternates: true }, phase)).toEqual({ ...NEUTRAL_POSE, ...expected });
  });

  test('accepts a first keyframe after 0', () => {
    const late = { loopMs: 1000, frames: raise.frames.map((f) => ({ ...f, at: f.at + 0.1 })) };
    expect(poseAt(late, 0).armLiftL).toBeCloseTo(poseAt(raise, 0.9).armLiftL);
  });
});

test('takes the keyframe farthest from neutral as the static pose', () => {
  expect(staticPose(raise)).toEqual({ ...NEUTRAL_POSE, armLiftL: 98, torsoTilt: 10 });
  expect(staticPose({ loopMs: 1000, frames: [] })).toEqual(NEUTRAL_POSE);
});
