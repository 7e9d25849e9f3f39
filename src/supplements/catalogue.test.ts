import { expect, test } from 'vitest';
import { findSupplements } from './catalogue';

test.each([
  { typed: 'ויטמין ד', found: ['ויטמין D'] },
  { typed: 'ויטמין סי', found: ['ויטמין C'] },
  { typed: 'ב12', found: ['ויטמין B12'] },
  { typed: 'בי 12', found: ['ויטמין B12'] },
  { typed: 'b12', found: ['ויטמין B12'] },
  { typed: 'vitamin', found: [] },
  { typed: 'אומגה3', found: ['אומגה 3'] },
  { typed: 'חומצה פולית', found: ['ויטמין B9 (חומצה פולית)'] },
  { typed: 'מגנזיו', found: ['מגנזיום'] },
  { typed: 'כדור ללחץ דם', found: [] },
])('whoever types "$typed" is offered $found', ({ typed, found }) => {
  expect(findSupplements(typed)).toEqual(found);
});
