/*
 * Checks food search against the real fixtures by looking only at the first result.
 */
import { typedFoods } from '@server/fixtures/typed-foods';
import { expect, test } from 'vitest';
import { findFoods } from './food-search';

const firstOf = (typed: string) => findFoods(typed)[0]?.name;

test('finds the expected food first for a hundred typed texts', () => {
  const missed = typedFoods.flatMap(([typed, meant]) => {
    const found = firstOf(typed);
    // A slash separates acceptable answers, and a prefix of the found name is enough; finding
    // nothing counts as a miss.
    return meant.split('/').some((name) => found?.startsWith(name)) ? [] : `${typed}: ${found}`;
  });
  expect(missed).toEqual([]);
});

test.each(['סביח', 'מוסקה', 'מילקי', 'חמוציות', '7290000000'])(
  'finds nothing for "%s"',
  (typed) => {
    expect(firstOf(typed)).toBeUndefined();
  },
);
