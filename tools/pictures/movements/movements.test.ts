import { expect, test } from 'vitest';
import { EXERCISES } from '@/catalogue';
import { PLACES } from '@/figure/body/posture';
import { length, sub } from '@/figure/body/vector';
import { seatedMovements } from '.';
import { conditioningPostures } from './conditioning';
import { mirrored, postureAt } from './movement';

const stepsOf = (from: number, to: number) =>
  EXERCISES.slice(from, to).flatMap(({ id, steps }) => steps.map(({ index }) => `${id}#${index}`));

test('every step that has pictures of its own is posed', () => {
  expect(Object.keys(seatedMovements).sort()).toEqual(stepsOf(0, 12).sort());
  expect(Object.keys(conditioningPostures)).toEqual(stepsOf(12, 13));
});

test('nothing jumps, not even where a clip begins again', () => {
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

test('what is done for both sides is mirrored half a cycle later', () => {
  const { 'chair-legs#0': kneeExtension } = seatedMovements;
  if (!kneeExtension) throw new Error('no such movement');
  const expected = mirrored(postureAt(kneeExtension, 0.22));
  const left = postureAt(kneeExtension, 0.72);
  expect(left.footL[1]).toBeGreaterThan(40);
  for (const field of PLACES) expect(length(sub(left[field], expected[field]))).toBeCloseTo(0);
});
