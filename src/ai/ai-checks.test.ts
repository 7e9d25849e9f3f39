import { expect, test } from 'vitest';
import { estimatedSalad as salad } from '@/testing/foods';
import {
  assertNoMedicalAdvice,
  macrosAreConsistent,
  validateGoalExplanation,
  validateMealEstimate,
} from './ai-checks';

const meal = (...items: object[]) => ({
  title: 'ארוחה',
  items,
  openQuestions: [],
  missingFields: [],
});

test.each([
  { what: 'a usual meal', kcal: 250, proteinG: 25, carbsG: 0, fatG: 16, consistent: true },
  { what: 'unknown calories', kcal: null, proteinG: 25, carbsG: 0, fatG: 16, consistent: true },
  { what: 'no nutrients', kcal: 700, proteinG: 0, carbsG: null, fatG: 0, consistent: true },
  { what: 'protein without energy', kcal: 0, proteinG: 10, carbsG: 0, fatG: 0, consistent: false },
  { what: 'exactly half', kcal: 20, proteinG: 10, carbsG: 0, fatG: 0, consistent: false },
  { what: 'exactly 1.8 times', kcal: 72, proteinG: 10, carbsG: 0, fatG: 0, consistent: false },
])('calories of $what are consistent: $consistent', ({ consistent, ...item }) => {
  expect(macrosAreConsistent(item)).toBe(consistent);
});

test('removes unknown fields from an estimate', () => {
  const estimate = validateMealEstimate({ ...meal({ ...salad, confidence: 0.9 }), model: 'x' });
  expect(estimate).toEqual(meal(salad));
});

test.each([
  { fault: 'a missing nutrient', item: { fiberG: undefined }, reasonKey: 'ai.error.schema' },
  { fault: 'an unknown unit', item: { unit: 'kg' }, reasonKey: 'ai.error.schema' },
  { fault: 'invented calories', item: { kcal: 900 }, reasonKey: 'ai.error.macroMismatch' },
  {
    fault: 'a drink with less energy than its nutrients',
    item: { unit: 'ml', isBeverage: true, kcal: 10 },
    reasonKey: 'ai.error.macroMismatch',
  },
  {
    fault: 'a database item without an id',
    item: { dataSource: 'food-database', databaseId: '' },
    reasonKey: 'ai.error.fakeDatabaseId',
  },
])('rejects an estimate with $fault', ({ item, reasonKey }) => {
  expect(() => validateMealEstimate(meal(salad, { ...salad, ...item }))).toThrow(
    expect.objectContaining({ reasonKey }),
  );
});

test('accepts the energy of alcohol', () => {
  const beer = { name: 'בירה', amount: 330, unit: 'ml', isBeverage: true, kcal: 140 };
  const estimate = meal({ ...salad, ...beer, proteinG: 1, carbsG: 11, fatG: 0 });
  expect(validateMealEstimate(estimate)).toEqual(estimate);
});

test('rejects an explanation with other numbers than the allowed ones', () => {
  const quoting = (...quotedNumbers: number[]) => ({
    text: 'היעד מבוסס על הנתונים',
    quotedNumbers,
  });
  expect(validateGoalExplanation(quoting(7.004, 12.5), [7, 12.5])).toEqual(quoting(7.004, 12.5));
  expect(() => validateGoalExplanation(quoting(7, 12.6), [7, 12.5])).toThrow('12.6');
});

test.each([
  { text: 'מינון של 5 ביום', advice: true },
  { text: 'עדיף: קח 20 מ"ג בבוקר', advice: true },
  { text: 'אתה סובל מחוסר ברזל', advice: true },
  { text: 'כדאי להפסיק ליטול תרופות', advice: true },
  { text: 'מינון אימונים מתון', advice: false },
  { text: 'קח 5 דקות להליכה', advice: false },
])('"$text" is medical advice: $advice', ({ text, advice }) => {
  const check = expect(() => assertNoMedicalAdvice(text));
  if (advice) check.toThrow(expect.objectContaining({ reasonKey: 'ai.error.medicalAdvice' }));
  else check.not.toThrow();
});
