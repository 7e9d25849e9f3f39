import { expect, test } from 'vitest';
import { EXERCISES } from '@/catalogue';
import { PLACES } from '../body/posture';
import { length, sub } from '../body/vector';
import { seatedMovements } from '.';
import { conditioningPostures } from './conditioning';
import { mirrored, postureAt } from './movement';

test('has a posture for every step of a workout with pictures', () => {
  const posed = Object.keys({ ...seatedMovements, ...conditioningPostures });
  const ids = new Set(posed.map((step) => step.split('#')[0]));
  const steps = EXERCISES.filter(({ id }) => ids.has(id)).flatMap(({ id, steps }) =>
    steps.map(({ index }) => `${id}#${index}`),
  );
  expect(posed.sort()).toEqual(steps.sort());
});

test('moves smoothly, also where the clip loops', () => {
  const frames = 240;
  for (const [key, movement] of Object.entries(seatedMovements)) {
    for (let frame = 0; frame < frames; frame += 1) {
      const now = postureAt(movement, frame / frames);
      const next = postureAt(movement, ((frame + 1) % frames) / frames);
      const farthest = Math.max(...PLACES.map((field) => length(sub(next[field], now[field]))));
      expect(farthest, `${key} at ${frame}`).toBeLessThan(3);
    }
  }
});

test('mirrors the second half of a movement for both sides', () => {
  const { 'chair-legs#0': kneeExtension } = seatedMovements;
  if (!kneeExtension) throw new Error('no such movement');
  const expected = mirrored(postureAt(kneeExtension, 0.22));
  const left = postureAt(kneeExtension, 0.72);
  expect(left.footL[1]).toBeGreaterThan(40);
  for (const field of PLACES) expect(length(sub(left[field], expected[field]))).toBeCloseTo(0);
});
