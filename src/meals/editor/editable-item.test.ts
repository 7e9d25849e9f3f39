/*
 * Checks how texts in number fields become values of an item, and when a meal may be saved. Typing
 * leaves only a draft on the item. `effectiveItem` applies all drafts for reading, and
 * `commitFieldDraft` applies one and removes it, so several tests compare both. The steps and the
 * save rules are tested on the same two base items.
 */
import { expect, test } from 'vitest';
import { testMealItem } from '@/testing/foods';
import {
  canBeSaved,
  commitFieldDraft,
  editableItem,
  effectiveItem,
  type ItemField,
  newManualItem,
  setFieldDraft,
  setReviewDraft,
  stepItemAmount,
} from './editable-item';

/**
 * Scaling starts from these numbers: 3 of the 150 is a factor of 0.02, so 200 kcal becomes 4 and
 * 10 g of protein becomes 0.2.
 */
const chicken = editableItem(
  testMealItem({ name: 'עוף', amount: 150, kcal: 200, proteinG: 10, fatG: 0, fiberG: 0.3 }),
);
/**
 * The same nutrients for 1 portion, because a unit that isn't measured takes its step from the
 * caller.
 */
const portion = { ...chicken, amount: 1, unit: 'portion' } as const;

/**
 * Each text replaces the one before it, as successive changes of one field do. Nothing is applied
 * in between, so the 3 on the way to 300 leaves no rounding behind.
 */
const typing = (field: ItemField, texts: readonly string[], set = setFieldDraft) =>
  texts.reduce((item, text) => set(item, field, text), chicken);

// `setFieldDraft` refuses "30x", so 30 remains. An empty text and 5001 are accepted as drafts but
// aren't valid amounts, so the item keeps its 150.
test.each([
  { typed: ['3'], amount: 3, kcal: 4, proteinG: 0.2 },
  { typed: ['3', '30', '300'], amount: 300, kcal: 400, proteinG: 20 },
  { typed: ['1,5'], amount: 1.5, kcal: 2, proteinG: 0.1 },
  { typed: ['30', '30x'], amount: 30, kcal: 40, proteinG: 2 },
  { typed: ['30', ''], amount: 150, kcal: 200, proteinG: 10 },
  { typed: ['5001'], amount: 150, kcal: 200, proteinG: 10 },
])('typing $typed gives an amount of $amount, with scaled nutrients', ({ typed, ...expected }) => {
  const item = typing('amount', typed);
  const values = { ...expected, carbsG: null };
  expect(effectiveItem(item)).toMatchObject(values);
  expect(commitFieldDraft(item, 'amount')).toMatchObject({
    ...values,
    drafts: { amount: undefined },
  });
});

// Here the draft keeps any text, and an unreadable one blocks saving while the old value stays. In
// grams "1,250" is read as 1250, which gives 200 × 1250 / 150 = 1667 kcal. An amount of 2500 is
// valid itself, but its 3333 kcal is more than an item may have.
test.each([
  { field: 'kcal', typed: ['.'], kcal: 200, isValid: false },
  { field: 'kcal', typed: ['2', '2o'], kcal: 200, isValid: false },
  { field: 'kcal', typed: [''], kcal: null, isValid: true },
  { field: 'amount', typed: ['3', '30', '30x'], kcal: 200, isValid: false },
  { field: 'amount', typed: ['5', ''], kcal: 200, isValid: false },
  { field: 'amount', typed: ['1,250'], kcal: 1667, isValid: true },
  { field: 'amount', typed: ['2500'], kcal: 3333, isValid: false },
  { field: 'amount', typed: ['0'], kcal: 200, isValid: false },
] as const)('typing $typed into the $field of a new meal gives $kcal kcal', (row) => {
  const item = typing(row.field, row.typed, setReviewDraft);
  expect(item.drafts[row.field]?.text).toBe(row.typed.at(-1));
  expect(canBeSaved({ title: 'בוקר', items: [effectiveItem(item)] })).toBe(row.isValid);
  for (const left of [effectiveItem(item), commitFieldDraft(item, row.field)]) {
    expect(left.kcal).toBe(row.kcal);
  }
});

// `setFieldDraft` turns the unreadable value into null, which is valid for a nutrient and means
// unknown.
test('a lone point clears a nutrient of a stored meal', () => {
  const item = typing('kcal', ['.']);
  expect(canBeSaved({ title: 'בוקר', items: [item] })).toBe(true);
  expect(commitFieldDraft(item, 'kcal').kcal).toBeNull();
});

// Steps are 10 for grams and 0.5 here for portions. They stop at 5000 and at a smallest amount of
// 1 or 0.1, but an amount already below that stays as it is. The item counts as edited even then.
test.each([
  { from: { ...chicken, amount: 5 }, direction: -1, amount: 1 },
  { from: { ...chicken, amount: 0.5 }, direction: -1, amount: 0.5 },
  { from: { ...chicken, amount: 4995 }, direction: 1, amount: 5000 },
  { from: { ...chicken, amount: 1 }, direction: 1, amount: 10 },
  { from: { ...portion, amount: 0.5 }, direction: -1, amount: 0.1 },
  { from: { ...portion, amount: 0.1 }, direction: 1, amount: 0.5 },
  { from: { ...portion, amount: 1.1 }, direction: -1, amount: 0.6 },
  { from: { ...portion, amount: 0.05 }, direction: -1, amount: 0.05 },
  { from: typing('amount', ['200']), direction: 1, amount: 210 },
] as const)('a step of $direction gives an amount of $amount', ({ from, direction, amount }) => {
  expect(stepItemAmount(from, direction, 0.5)).toMatchObject({ amount, edited: 1 });
});

// Scaling starts from the unrounded nutrition each time. Doubling the rounded half of 0.3 g of
// fibre wouldn't give 0.3 again.
test('restores the nutrients with the amount, unless one was corrected in between', () => {
  const restored = stepItemAmount(stepItemAmount(portion, -1, 0.5), 1, 0.5);
  expect(restored).toMatchObject({ amount: 1, kcal: 200, fiberG: 0.3 });
  // Without leaving the field.
  const corrected = setFieldDraft(stepItemAmount(portion, 1, 1), 'kcal', '60');
  // The 60 kcal is for 2 portions, so the step stores 30 for each, and 3 portions have 90.
  expect(effectiveItem(stepItemAmount(corrected, 1, 1))).toMatchObject({ amount: 3, kcal: 90 });
});

/**
 * Its nutrients are all unknown, which doesn't prevent saving.
 */
const named = { ...newManualItem(), name: 'תפוח' };

test.each([
  { what: 'an item without a name', items: [newManualItem()], can: false },
  { what: 'a title and an item', items: [named], can: true },
  { what: 'no item', items: [], can: false },
  { what: 'too many items', items: Array(21).fill(named), can: false },
  { what: 'a cleared nutrient', items: [setFieldDraft(named, 'kcal', '')], can: true },
  { what: 'too much energy', items: [setFieldDraft(named, 'kcal', '3001')], can: false },
  { what: 'an incomplete amount', items: [setFieldDraft(named, 'amount', '.')], can: false },
])('a meal with $what can be saved: $can', ({ items, can }) => {
  expect(canBeSaved({ title: 'בוקר', items })).toBe(can);
});
