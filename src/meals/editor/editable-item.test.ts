import { expect, test } from 'vitest';
import { testMealItem } from '@/testing/foods';
import {
  canBeSaved,
  editableItem,
  type ItemField,
  newManualItem,
  withAllTyped,
  withFieldLeft,
  withStep,
  withTyped,
} from './editable-item';

const chicken = editableItem(
  testMealItem({ name: 'עוף', amount: 150, kcal: 200, proteinG: 10, fatG: 0, fiberG: 0.3 }),
);
const portion = { ...chicken, amount: 1, unit: 'portion' } as const;

const typing = (field: ItemField, texts: readonly string[]) =>
  texts.reduce((item, text) => withTyped(item, field, text), chicken);

test.each([
  { typed: ['3'], amount: 3, kcal: 4, proteinG: 0.2 },
  { typed: ['3', '30', '300'], amount: 300, kcal: 400, proteinG: 20 },
  { typed: ['1,5'], amount: 1.5, kcal: 2, proteinG: 0.1 },
  { typed: ['30', '30x'], amount: 30, kcal: 40, proteinG: 2 },
  { typed: ['30', ''], amount: 150, kcal: 200, proteinG: 10 },
  { typed: ['5001'], amount: 150, kcal: 200, proteinG: 10 },
])('an amount typed as $typed is $amount, with as much in it', ({ typed, ...expected }) => {
  const item = typing('amount', typed);
  const known = { ...expected, carbsG: null };
  expect(withAllTyped(item)).toMatchObject(known);
  expect(withFieldLeft(item, 'amount')).toMatchObject({ ...known, typed: { amount: undefined } });
});

test.each([
  { from: { ...chicken, amount: 5 }, direction: -1, amount: 1 },
  { from: { ...chicken, amount: 0.5 }, direction: -1, amount: 0.5 },
  { from: { ...chicken, amount: 4995 }, direction: 1, amount: 5000 },
  { from: { ...portion, amount: 0.5 }, direction: -1, amount: 0.1 },
  { from: { ...portion, amount: 1.1 }, direction: -1, amount: 0.6 },
  { from: typing('amount', ['200']), direction: 1, amount: 210 },
] as const)('a step of $direction leads to $amount', ({ from, direction, amount }) => {
  expect(withStep(from, direction, 0.5)).toMatchObject({ amount, edited: 1 });
});

test('another amount and back is what it was, until a value is corrected', () => {
  const there = withStep(withStep(portion, -1, 0.5), 1, 0.5);
  expect(there).toMatchObject({ amount: 1, kcal: 200, fiberG: 0.3 });
  const corrected = withFieldLeft(withTyped(withStep(portion, 1, 1), 'kcal', '60'), 'kcal');
  expect(withStep(corrected, 1, 1)).toMatchObject({ amount: 3, kcal: 90 });
});

const named = { ...newManualItem(), name: 'תפוח' };

test.each([
  { what: 'an item without a name', items: [newManualItem()], can: false },
  { what: 'a title and an item', items: [named], can: true },
  { what: 'no item', items: [], can: false },
  { what: 'more items than a meal takes', items: Array(21).fill(named), can: false },
  { what: 'a nutrient that is unknown again', items: [withTyped(named, 'kcal', '')], can: true },
  { what: 'too much energy', items: [withTyped(named, 'kcal', '3001')], can: false },
  { what: 'half an amount', items: [withTyped(named, 'amount', '.')], can: false },
])('with $what a meal can be saved: $can', ({ items, can }) => {
  expect(canBeSaved({ title: 'בוקר', items })).toBe(can);
});
