import { expect, test } from 'vitest';
import { findFoods } from './food-search';

test.each([
  { query: 'מלפפונ', found: 'מלפפון' },
  { query: 'קוטגג', found: 'גבינת קוטג׳ 5%' },
  { query: 'לחם מחייטה', found: 'לחם מחיטה מלאה' },
  { query: 'סביח', found: undefined },
  { query: '7290000000', found: undefined },
])('"$query" finds $found', ({ query, found }) => {
  expect(findFoods(query)[0]?.name).toBe(found);
});
