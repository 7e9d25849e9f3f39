import { expect, test } from 'vitest';
import { testProduct } from '@/testing/foods';
import { foodSearchResult } from './food-schemas';

test('a product with an overlong name is cut, and one that makes no sense hides no other', () => {
  const answer = { total: 3, page: 1, source: 'combined', market: 'Israel' };
  const products = [
    { ...testProduct(), name: 'א'.repeat(200) },
    { ...testProduct(), code: 'none' },
    testProduct({ name: 'חלב' }),
  ];
  const found = foodSearchResult.parse({ ...answer, products }).products;
  expect(found.map(({ name }) => name)).toEqual(['א'.repeat(120), 'חלב']);
});
