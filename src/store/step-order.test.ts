import { expect, test } from 'vitest';
import { nextStepInOrder, prevStepInOrder } from './step-order';

test.each([
  { order: [3, 0, 2], current: 3, next: 0, prev: null },
  { order: [3, 0, 2], current: 0, next: 2, prev: 3 },
  { order: [3, 0, 2], current: 2, next: null, prev: 0 },
  { order: [3, 0, 2], current: 1, next: 2, prev: 0 },
  { order: [3, 2], current: 0, next: 3, prev: 3 },
  { order: [3, 2], current: 4, next: 2, prev: 2 },
  { order: [], current: 0, next: null, prev: null },
])('around step $current of $order: $prev and $next', ({ order, current, next, prev }) => {
  expect(nextStepInOrder(order, current)).toBe(next);
  expect(prevStepInOrder(order, current)).toBe(prev);
});
