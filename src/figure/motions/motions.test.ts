import { expect, test } from 'vitest';
import { EXERCISES } from '@/catalogue';
import { poseAt, staticPose } from '../motion';
import { clampPose, NEUTRAL_POSE } from '../pose';
import { type FigureJoints, solve } from '../skeleton';
import { EXERCISE_MOTIONS, motionFor } from '.';

test('every step of every seated workout has a motion, and nothing else does', () => {
  const seatedSteps = EXERCISES.filter((exercise) => exercise.category !== 'conditioning').flatMap(
    (exercise) => exercise.steps.map((step) => `${exercise.id}#${step.index}`),
  );
  expect(Object.keys(EXERCISE_MOTIONS).sort()).toEqual(seatedSteps.sort());
  expect(motionFor('conditioning-burpees', 0)).toBeNull();
  expect(motionFor('chair-wakeup', 5)).toBeNull();
});

test('motions are loops of poses that a body can take', () => {
  for (const [key, { frames }] of Object.entries(EXERCISE_MOTIONS)) {
    const moments = frames.map((frame) => frame.at);
    const inOrder = [...new Set(moments)].sort((a, b) => a - b);
    const poses = frames.map((frame) => ({ ...NEUTRAL_POSE, ...frame.pose }));
    expect([key, moments[0], moments]).toEqual([key, 0, inOrder]);
    expect(moments.at(-1), key).toBeLessThan(1);
    expect(poses.map(clampPose), key).toEqual(poses);
  }
});

/** The joints of a step at its most telling moment. */
function shown(key: string) {
  const motion = EXERCISE_MOTIONS[key];
  if (!motion) throw new Error(`${key} has no motion`);
  return solve(staticPose(motion), motion.view);
}

test.each<{ says: string; step: string; shows: (joints: FigureJoints) => boolean }>([
  {
    says: 'push the hands forward',
    step: 'chair-shoulder-press#1',
    shows: ({ wristL, wristR, neck }) => Math.max(wristL.x, wristR.x) < neck.x - 10,
  },
  {
    says: 'pull the elbows back',
    step: 'band-row-anchored#1',
    shows: ({ elbowR, shoulderR }) => elbowR.x > shoulderR.x + 4,
  },
  {
    says: 'bring the hands to the shoulders',
    step: 'chair-shoulder-raises#2',
    shows: ({ wristR, shoulderR }) => Math.abs(wristR.y - shoulderR.y) < 5,
  },
  {
    says: 'raise a knee',
    step: 'chair-core-knee-drive#1',
    shows: ({ kneeL, hipL }) => kneeL.y < hipL.y - 5,
  },
  {
    says: 'straighten a knee',
    step: 'chair-knee-extension#3',
    shows: ({ ankleL, kneeL }) => ankleL.x < kneeL.x - 14,
  },
  {
    says: 'turn the chest',
    step: 'chair-spine-rotation#3',
    shows: ({ facing }) => facing.chest > 30 && facing.head > facing.chest,
  },
  {
    says: 'bow forward',
    step: 'chair-leg-release#3',
    shows: ({ neck, pelvis }) => neck.x < pelvis.x - 7,
  },
])('where the words say "$says", the figure does', ({ step, shows }) => {
  expect(shows(shown(step))).toBe(true);
});

test('feet leave the floor only where a leg moves', () => {
  const legs = /^(kneeLift|thigh)/;
  const resting = Object.entries(EXERCISE_MOTIONS).filter(([, { frames }]) =>
    frames.every(({ pose }) =>
      Object.entries(pose).every(([field, value]) => !legs.test(field) || value === 0),
    ),
  );
  expect(resting.length).toBeGreaterThan(100);
  for (const [key, motion] of resting) {
    const { ankleL, ankleR } = solve(NEUTRAL_POSE, motion.view);
    const feet = motion.frames.map(({ at }) => solve(poseAt(motion, at), motion.view));
    expect(feet, key).toEqual(feet.map(() => expect.objectContaining({ ankleL, ankleR })));
  }
});

test('a step uses its stock motion at its own range', () => {
  expect(motionFor('chair-knee-extension', 3)).toMatchObject({
    loopMs: 3600,
    alternates: true,
    frames: [
      { at: 0, pose: { kneeLiftL: 0 } },
      { at: 0.45, pose: { kneeLiftL: 0.65, torsoShift: 1.5 } },
      { at: 0.75, pose: { kneeLiftL: 0.2 } },
    ],
  });
  const nod = motionFor('chair-shoulder-release', 3);
  expect(nod?.frames[1]?.pose.headNod).toBeCloseTo(11);
  expect(motionFor('chair-shoulder-release', 3)).toBe(nod);
});
