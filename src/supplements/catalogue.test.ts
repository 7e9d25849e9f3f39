import { expect, test } from 'vitest';
import { findSupplements } from './catalogue';

test.each([
  { typed: ' b12 ', found: ['ויטמין B12'] },
  { typed: 'חומצה', found: ['ויטמין B5 (חומצה פנטותנית)', 'ויטמין B9 (חומצה פולית)'] },
  { typed: 'כדור ללחץ דם', found: [] },
])('suggests $found for "$typed"', ({ typed, found }) => {
  expect(findSupplements(typed)).toEqual(found);
});
