import { describe, expect, test } from 'vitest';
import { testMealItem } from '@/testing/foods';
import {
  type MealItemInput,
  validateMealDate,
  validateMealEdit,
  validateMealEditItem,
  validateNewMeal,
} from './meal-rules';

const rice = testMealItem({ kcal: 130, proteinG: 3, waterMl: 50 });

const withField = (field: string, value: unknown) => ({ ...rice, [field]: value }) as MealItemInput;

describe('an item of a meal', () => {
  test.each([
    ['id', 'i'.repeat(180)],
    ['name', `  ${'n'.repeat(80)}  `],
    ['amount', 5000],
    ['kcal', 3000],
    ['fiberG', 100],
    ['waterMl', null],
    ['databaseId', ''],
  ])('may have the %s %j', (field, value) => {
    expect(() => validateMealEditItem(withField(field, value))).not.toThrow();
  });

  test.each([
    ['id', '', 'Invalid meal item id'],
    ['name', '   ', 'Invalid meal item name'],
    ['name', 'n'.repeat(81), 'Invalid meal item name'],
    ['amount', 0, 'Invalid meal item amount'],
    ['amount', 5000.1, 'Invalid meal item amount'],
    ['amount', Number.NaN, 'Invalid meal item amount'],
    ['unit', 'stone', 'Invalid meal item unit'],
    ['kcal', undefined, 'Invalid meal item kcal'],
    ['proteinG', -1, 'Invalid meal item protein'],
    ['carbsG', 601, 'Invalid meal item carbs'],
    ['fatG', 301, 'Invalid meal item fat'],
    ['fiberG', 101, 'Invalid meal item fiber'],
    ['waterMl', 5001, 'Invalid meal item water'],
    ['dataSource', 'hearsay', 'Invalid meal item source'],
    ['databaseId', 'd'.repeat(241), 'Invalid meal database id'],
    ['isBeverage', true, 'Invalid meal beverage flag'],
    ['edited', 2, 'Invalid meal edited flag'],
  ])('may not have the %s %j', (field, value, message) => {
    expect(() => validateMealEditItem(withField(field, value))).toThrow(message);
  });
});

describe('the day of a meal', () => {
  const lateEvening = new Date('2026-01-10T22:30:00.000Z');

  test('may be today in the given time zone', () => {
    expect(() => validateMealDate('2026-01-11', 'Asia/Jerusalem', lateEvening)).not.toThrow();
  });

  test.each([
    { date: '2026-01-12', zone: 'Asia/Jerusalem', message: 'Future meal date' },
    { date: '2026-01-11', zone: 'UTC', message: 'Future meal date' },
    { date: '2025-02-30', zone: 'UTC', message: 'Invalid meal date' },
    { date: '2025-13-01', zone: 'UTC', message: 'Invalid meal date' },
    { date: '1.1.2026', zone: 'UTC', message: 'Invalid meal date' },
  ])('may not be $date in $zone', ({ date, zone, message }) => {
    expect(() => validateMealDate(date, zone, lateEvening)).toThrow(message);
  });
});

const meal = {
  title: 'צהריים',
  slot: 'lunch',
  shareMode: 'private',
  date: '2026-01-10',
  timezone: 'UTC',
  expectedRevision: 1,
  items: [rice],
};
const now = new Date('2026-01-10T12:00:00.000Z');

test('reports the first of several errors', () => {
  const faults = [
    [{ title: ' ' }, 'Invalid meal title'],
    [{ slot: 'brunch' }, 'Invalid meal slot'],
    [{ shareMode: 'all' }, 'Invalid meal share mode'],
    [{ items: [] }, 'Invalid meal item count'],
    [{ items: Array(21).fill(rice) }, 'Invalid meal item count'],
    [{ items: [{ ...rice, id: 'i' }] }, 'New meal items cannot supply ids'],
    [{ date: '2026-01-11' }, 'Future meal date'],
  ] as const;
  for (const [index, [, message]] of faults.entries()) {
    const later = faults.slice(index).map(([fault]) => fault);
    const faulty = Object.assign({ ...meal }, ...later.reverse());
    expect(() => validateNewMeal(faulty, now)).toThrow(message);
  }
  const full = { ...meal, title: ` ${'t'.repeat(120)} `, items: Array(20).fill(rice) };
  expect(() => validateNewMeal(full, now)).not.toThrow();
});

test.each([
  { fault: { expectedRevision: 0 }, message: 'Invalid meal revision' },
  {
    fault: { items: [withField('id', 'a'), rice, withField('id', 'a')] },
    message: 'Duplicate meal item id',
  },
])('an edit is refused: $message', ({ fault, message }) => {
  expect(() => validateMealEdit({ ...meal, ...fault })).toThrow(message);
  expect(() => validateMealEdit({ ...meal, items: [rice, rice] })).not.toThrow();
});
