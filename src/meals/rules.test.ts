import { expect, test } from 'vitest';
import type { FoodProduct } from '@/api/food-schemas';
import { UNKNOWN_NUTRITION } from '@/store/nutrients';
import { testProduct } from '@/testing/foods';
import { parseMealDecimalDraft } from './amounts';
import { mealRoute, readMealRoute } from './meal-address';
import {
  aiEstimateToTemplateItem,
  mealItemToTemplateItem,
  productToTemplateItem,
  toMealItem,
} from './meal-items';
import { mealSlotNow } from './meal-time';
import {
  defaultProductAmountG,
  normalizeFoodBarcode,
  normalizeFoodProduct,
} from './products/products';

test.each([
  ['1 יחידה (50 גרם)', 50],
  ['כוס (240 גר׳)', 240],
  ['30g', 30],
  ['2,5 g', 3],
  ['250 ml', 100],
  ['30 grams', 100],
  [null, 100],
  ['0 g', 1],
  ['9000 g', 5000],
])('a serving size of %s gives a default of %d grams', (servingSize, grams) => {
  expect(defaultProductAmountG({ servingSize })).toBe(grams);
});

test.each([
  ['72900 000-01', '7290000001'],
  ['ABC-1234', '1234'],
  ['123', null],
  ['1234567890123456789', null],
])('the barcode %s is read as %s', (text, code) => {
  expect(normalizeFoodBarcode(text)).toBe(code);
});

test('scales nutrients to whole grams, and keeps unknown ones null', () => {
  const product = testProduct({ brand: 'העמק', nutrients: { kcal: 166, fatG: 5 } });
  expect(productToTemplateItem(product, 12.6)).toMatchObject({
    name: 'קוטג׳ · העמק',
    amount: 13,
    kcal: 21.6,
    fatG: 0.7,
    proteinG: null,
    databaseId: 'open-food-facts:7290000000001',
  });
  expect(productToTemplateItem(product, 0).amount).toBe(1);
});

test('cuts a long name to the limit', () => {
  const { name } = productToTemplateItem(testProduct({ name: 'א'.repeat(80), brand: 'ב' }));
  expect(name).toBe('א'.repeat(80));
});

test('fills in fields that an earlier version has not stored', () => {
  const { code, name } = testProduct();
  const old = { code, name, nutrientsPer100g: { kcal: 98 } } as FoodProduct;
  expect(normalizeFoodProduct(old)).toMatchObject({ allergens: [], novaGroup: null });
  const { kcal, ...others } = normalizeFoodProduct(old).nutrientsPer100g;
  expect(kcal).toBe(98);
  expect(others).toEqual({ ...testProduct().nutrientsPer100g, kcal: undefined });
});

test('marks estimates as such, and counts only drinks in ml as water', () => {
  const tea = { name: 'תה', amount: 250, unit: 'ml', isBeverage: true } as const;
  const source = { dataSource: 'food-database', databaseId: 'x' } as const;
  const item = aiEstimateToTemplateItem({ ...tea, ...UNKNOWN_NUTRITION, ...source });
  expect(item).toMatchObject({ dataSource: 'ai-estimate', databaseId: null });
  expect(toMealItem(item).waterMl).toBe(250);
  expect(toMealItem({ ...item, amount: 1, unit: 'cup' }).waterMl).toBeNull();
  // Estimated in ml and corrected to a cup, it keeps its water in a fixed meal too.
  const corrected = mealItemToTemplateItem({ ...toMealItem(item), amount: 1, unit: 'cup' });
  expect(toMealItem(corrected).waterMl).toBe(250);
});

test.each([
  ['10:59', 'breakfast'],
  ['11:00', 'lunch'],
  ['16:00', 'dinner'],
  ['21:00', 'snack'],
  ['00:30', 'breakfast'],
])('the slot at %s is %s', (time, slot) => {
  expect(mealSlotNow('Asia/Jerusalem', new Date(`2026-01-10T${time}:00+02:00`))).toBe(slot);
});

test('reads only past or present days and known slots from a route', () => {
  const read = (date: string | string[], slot: string) =>
    readMealRoute({ date, slot }, '2026-03-02');
  expect(read(['2026-03-01', 'x'], 'lunch')).toEqual({ date: '2026-03-01', slot: 'lunch' });
  expect(read('2026-03-03', 'brunch')).toEqual({ date: null, slot: null });
  expect(read('2026-02-30', 'snack').date).toBeNull();
  expect(mealRoute('/food', { date: '2026-03-01', slot: 'lunch' })).toBe(
    '/food?date=2026-03-01&slot=lunch',
  );
  expect(mealRoute('/food', { date: null })).toBe('/food');
});

test.each([
  ['12,5', 12.5, 12.5],
  ['1,250', 1250, 1.25],
  ['0,250', 0.25, 0.25],
  ['5.', 5, 5],
  ['.', Number.NaN, Number.NaN],
  [' ', null, null],
])('reads "%s" as an amount of %s, and as a count of %s', (text, amount, count) => {
  expect(parseMealDecimalDraft(text)).toBe(amount);
  expect(parseMealDecimalDraft(text, true)).toBe(count);
});
