import { expect, test } from 'vitest';
import { gridItemWidth } from './adaptive-grid';

test.each([
  { when: 'nothing is measured yet', width: 0, item: '100%' },
  { when: 'two items just do not fit', width: 575, item: '100%' },
  { when: 'two items just fit', width: 576, item: 280 },
  { when: 'large text needs wider items', width: 855, textScale: 1.5, item: '100%' },
  { when: 'large text has the room it needs', width: 856, textScale: 1.5, item: 420 },
  { when: 'three columns are allowed', width: 1000, maxColumns: 3, item: 322 },
])('an item is $item wide when $when', ({ width, textScale = 1, maxColumns = 2, item }) => {
  expect(gridItemWidth(width, { gap: 16, minItemWidth: 280, maxColumns, textScale })).toBe(item);
});
