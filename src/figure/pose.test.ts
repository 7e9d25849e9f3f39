import { describe, expect, test } from 'vitest';
import { type Motion, poseAt, staticPose } from './motion';
import { clampPose, NEUTRAL_POSE } from './pose';

test('a pose from anywhere becomes one that can be drawn', () => {
  const wild = { armLiftR: 200, torsoTilt: -30, headNod: Number.NaN, elbowL: '90', extra: 1 };
  expect(clampPose(wild)).toEqual({ ...NEUTRAL_POSE, armLiftR: 180, torsoTilt: -22 });
});

const raise: Motion = {
  loopMs: 4000,
  frames: [
    { at: 0, pose: { armLiftL: 8 } },
    { at: 0.5, pose: { armLiftL: 98, torsoTilt: 10 } },
  ],
};

describe('a loop', () => {
  test.each([
    { phase: 0.125, armLiftL: 19.25 },
    { phase: 0.5, armLiftL: 98 },
    { phase: 0.75, armLiftL: 53 },
    { phase: -0.25, armLiftL: 53 },
    { phase: 1.25, armLiftL: 53 },
  ])('eases between keyframes, also across its end ($phase)', ({ phase, armLiftL }) => {
    expect(poseAt(raise, phase).armLiftL).toBeCloseTo(armLiftL);
  });

  test.each([
    { phase: 0.75, armLiftL: 53, armLiftR: 8, torsoTilt: 5 },
    { phase: 1.5, armLiftL: 8, armLiftR: 98, torsoTilt: -10 },
    { phase: 1.75, armLiftL: 8, armLiftR: 53, torsoTilt: -5 },
  ])('that alternates plays its second cycle mirrored ($phase)', ({ phase, ...expected }) => {
    expect(poseAt({ ...raise, alternates: true }, phase)).toEqual({ ...NEUTRAL_POSE, ...expected });
  });

  test('that flows does not stop at the keyframes it only passes', () => {
    const lifts = { 0: 8, 0.25: 53, 0.5: 98, 0.75: 53 };
    const frames = Object.entries(lifts).map(([at, armLiftL]) => ({
      at: Number(at),
      pose: { armLiftL },
    }));
    const speed = (motion: Motion) => poseAt(motion, 0.26).armLiftL - poseAt(motion, 0.24).armLiftL;
    expect(speed({ loopMs: 4000, frames })).toBeLessThan(1);
    expect(speed({ loopMs: 4000, frames, flows: true })).toBeGreaterThan(3);
  });

  test('may begin after 0', () => {
    const late = { loopMs: 1000, frames: raise.frames.map((f) => ({ ...f, at: f.at + 0.1 })) };
    expect(poseAt(late, 0).armLiftL).toBeCloseTo(poseAt(raise, 0.9).armLiftL);
  });
});

test('a figure at rest shows the keyframe farthest from neutral', () => {
  expect(staticPose(raise)).toEqual({ ...NEUTRAL_POSE, armLiftL: 98, torsoTilt: 10 });
  expect(staticPose({ loopMs: 1000, frames: [] })).toEqual(NEUTRAL_POSE);
});
