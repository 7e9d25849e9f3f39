import { expect, test } from 'vitest';
import { getExercise } from '@/catalogue';
import { instructor } from '../body/appearance';
import { type Skeleton, skeleton } from '../body/skeleton';
import { length, sub } from '../body/vector';
import { figureShapes } from '../figure-shapes';
import { cycleCount, poseAt, staticPose } from '../motion';
import { clampPose, NEUTRAL_POSE, type Pose } from '../pose';
import { postureOf } from '../posture-of';
import { EXERCISE_MOTIONS, motionFor } from '.';

/** By "<workout id>#<step index>". */
const MOTIONS = Object.fromEntries(
  Object.entries(EXERCISE_MOTIONS).flatMap(([id, motions]) =>
    motions.map((motion, step) => [`${id}#${step}`, motion]),
  ),
);

test('a workout that is shown has a motion for each of its steps', () => {
  const shown = Object.entries(EXERCISE_MOTIONS).map(([id, motions]) => [id, motions.length]);
  expect(shown).toEqual(shown.map(([id]) => [id, getExercise(String(id))?.steps.length]));
  expect(motionFor('conditioning-burpees', 0)).toBeNull();
  expect(motionFor('chair-wakeup', 5)).toBeNull();
});

test('motions are loops of poses that a body can take', () => {
  for (const [key, { frames }] of Object.entries(MOTIONS)) {
    const moments = frames.map((frame) => frame.at);
    const inOrder = [...new Set(moments)].sort((a, b) => a - b);
    const poses = frames.map((frame) => ({ ...NEUTRAL_POSE, ...frame.pose }));
    expect([key, moments[0], moments]).toEqual([key, 0, inOrder]);
    expect(moments.at(-1), key).toBeLessThan(1);
    expect(poses.map(clampPose), key).toEqual(poses);
  }
});

const bodyIn = (pose: Pose) =>
  skeleton(postureOf(pose), { at: [0, 0, 0], turn: 0, shoulderHalfWidth: 17 });

/** The body of a step at its most telling moment. */
function shown(key: string) {
  const motion = MOTIONS[key];
  if (!motion) throw new Error(`${key} has no motion`);
  return bodyIn(staticPose(motion));
}

const HEIGHT = 1;
const AHEAD = 2;

test.each<{ says: string; step: string; shows: (body: Skeleton) => boolean }>([
  {
    says: 'push the hands forward',
    step: 'chair-shoulder-press#1',
    shows: ({ arms, neck }) => arms.every(({ wrist }) => wrist[AHEAD] > neck[AHEAD] + 40),
  },
  {
    says: 'pull the elbows back',
    step: 'band-row-anchored#1',
    shows: ({ arms }) => arms.every(({ elbow, shoulder }) => elbow[AHEAD] < shoulder[AHEAD] - 10),
  },
  {
    says: 'bring the hands to the shoulders',
    step: 'chair-shoulder-raises#2',
    shows: ({ arms }) => arms.every(({ wrist, shoulder }) => length(sub(wrist, shoulder)) < 22),
  },
  {
    says: 'raise the arms to the sides',
    step: 'chair-shoulder-open#1',
    shows: ({ arms }) => arms.every(({ wrist, shoulder }) => wrist[HEIGHT] > shoulder[HEIGHT]),
  },
  {
    says: 'raise a knee',
    step: 'chair-core-knee-drive#1',
    shows: ({ legs: [{ knee, hip }] }) => knee[HEIGHT] > hip[HEIGHT] + 20,
  },
  {
    says: 'straighten a knee',
    step: 'chair-knee-extension#3',
    shows: ({ legs: [{ ankle, knee }] }) => ankle[AHEAD] > knee[AHEAD] + 30,
  },
  {
    says: 'turn the chest',
    step: 'chair-spine-rotation#3',
    shows: ({ chest, head }) => chest.front[0] > 0.5 && head.front[0] > chest.front[0],
  },
  {
    says: 'bow forward',
    step: 'chair-leg-release#3',
    shows: ({ neck, pelvis }) => neck[AHEAD] > pelvis[AHEAD] + 15,
  },
])('where the words say "$says", the figure does', ({ step, shows }) => {
  expect(shows(shown(step))).toBe(true);
});

test('feet leave the floor only where a leg moves', () => {
  const moves = /^(kneeLift|thigh|toes)/;
  const resting = Object.entries(MOTIONS).filter(([, { frames }]) =>
    frames.every(({ pose }) =>
      Object.entries(pose).every(([field, value]) => !moves.test(field) || value === 0),
    ),
  );
  expect(resting.length).toBeGreaterThan(100);
  const feet = bodyIn(NEUTRAL_POSE).legs.map(({ ankle }) => ankle);
  for (const [key, motion] of resting) {
    for (const { at } of motion.frames) {
      bodyIn(poseAt(motion, at)).legs.forEach(({ ankle }, index) => {
        expect(length(sub(ankle, feet[index] ?? ankle)), key).toBeLessThan(0.5);
      });
    }
  }
});

test('every moment can be drawn', () => {
  for (const motion of new Set(Object.values(MOTIONS))) {
    for (let phase = 0; phase < cycleCount(motion); phase += 1 / 8) {
      const shapes = figureShapes(
        instructor,
        poseAt(motion, phase),
        motion.view ?? 'front',
        motion.band,
      );
      expect(shapes.map(({ d }) => d).join('')).not.toMatch(/NaN|Infinity/);
    }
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
