import { expect, test } from 'vitest';
import { contentHash } from './content-hash';

test.each([
  { value: 'abc', hash: 'b6413aeb' },
  { value: null, hash: '77074ba4' },
  { value: '', hash: 'ffcaaa85' },
])('the hash of $value is $hash', ({ value, hash }) => {
  expect(contentHash(value)).toBe(hash);
});

test.each([
  {
    what: 'members in another order',
    a: { x: 1, y: [{ p: 1, q: 2 }] },
    b: { y: [{ q: 2, p: 1 }], x: 1 },
    same: true,
  },
  {
    what: 'a member without a value and one holding null',
    a: { x: undefined },
    b: { x: null },
    same: true,
  },
  { what: 'a missing member and one holding null', a: {}, b: { x: null }, same: false },
  { what: 'a list in another order', a: [1, 2], b: [2, 1], same: false },
  { what: 'a number and its text', a: 1, b: '1', same: false },
])('$what: same hash $same', ({ a, b, same }) => {
  expect(contentHash(a) === contentHash(b)).toBe(same);
});
