import { expect, test } from 'vitest';
import { NEUTRAL_POSE } from '../pose';
import { solve } from '../skeleton';
import { instructorSvg } from './markup';
import { volume } from './volume';

test('draws a volume as a tapered path, also between two equal points', () => {
  const [from, to] = [
    { x: 0, y: 0 },
    { x: 0, y: 10 },
  ];
  expect(volume(from, to, 2, 1, 'skin', 0).d).toBe(
    'M-2.00 0.00 C-2.00 3.00 -2.00 6.40 -1.00 10.00 Q0.00 11.00 1.00 10.00 C2.00 6.40 2.00 3.00 2.00 0.00 Q0.00 -2.00 -2.00 0.00Z',
  );
  expect(volume(from, to, 2, 1, 'skin', 0.5).d).toContain('C-3.00 3.00 -3.00 6.40');
  expect(volume(from, from, 2, 1, 'skin', 0).d).not.toContain('NaN');
});

test('defines every gradient that a drawing uses, under ids of its own', () => {
  const joints = solve(NEUTRAL_POSE);
  for (const [svg, suffix] of [
    [instructorSvg(joints), 'l5000x2600x3367x5760x9000'],
    [instructorSvg(joints, true), 'd5000x2600x3367x5760x9000'],
  ] as const) {
    const defined = [...svg.matchAll(/ id="([^"]+)"/g)].map((match) => match[1]);
    const used = [...svg.matchAll(/url\(#([^)]+)\)/g)].map((match) => match[1]);
    expect(new Set(used)).toEqual(new Set(defined));
    expect(defined).toContain(`wall${suffix}`);
    expect(defined.filter((id) => !id?.endsWith(suffix))).toEqual([]);
  }
});
