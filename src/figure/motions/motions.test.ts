import { expect, test } from 'vitest';
import { EXERCISES } from '@/catalogue';
import { ALL_ARCHETYPES, motionFor as stockMotion } from '../archetypes';
import { clampPose, NEUTRAL_POSE } from '../pose';
import { EXERCISE_MOTIONS, motionFor } from '.';

test('has a motion for every step of the seated workouts, and for no other', () => {
  const seatedSteps = EXERCISES.filter((exercise) => exercise.category !== 'conditioning').flatMap(
    (exercise) => exercise.steps.map((step) => `${exercise.id}#${step.index}`),
  );
  expect(Object.keys(EXERCISE_MOTIONS).sort()).toEqual(seatedSteps.sort());
  expect(motionFor('conditioning-burpees', 0)).toBeNull();
  expect(motionFor('chair-wakeup', 5)).toBeNull();
});

test('keeps all keyframes in order and within the limits of a pose', () => {
  const widest = ALL_ARCHETYPES.map(
    (name) => [name, stockMotion(name, { range: 'full' })] as const,
  );
  for (const [key, { frames }] of [...widest, ...Object.entries(EXERCISE_MOTIONS)]) {
    const moments = frames.map((frame) => frame.at);
    const inOrder = [...new Set(moments)].sort((a, b) => a - b);
    const poses = frames.map((frame) => ({ ...NEUTRAL_POSE, ...frame.pose }));
    expect([key, moments[0], moments]).toEqual([key, 0, inOrder]);
    expect(moments.at(-1), key).toBeLessThan(1);
    expect(poses.map(clampPose), key).toEqual(poses);
  }
});

test('builds stock motions with the range of the step', () => {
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
