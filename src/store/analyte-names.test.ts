import { expect, test } from 'vitest';
import { analyteNamed, findAnalytes } from './analyte-names';

test.each([
  ['LDL-Cholesterol', 'ldl'],
  ['S-Cholesterol, LDL (calc.)', 'ldl'],
  ['Cholesterol', 'cholesterolTotal'],
  ['Non-HDL Cholesterol', null],
  ['Hemoglobin A1C', 'hba1c'],
  ['HEMOGLOBIN', 'hemoglobin'],
  ['25-OH Vitamin D', 'vitaminD25oh'],
  ['ויטמין B12', 'vitaminB12'],
  ['Vitamin B-12', 'vitaminB12'],
  ['Mean Corpuscular Hemoglobin', null],
  ['TSH', null],
])('the report’s "%s" is %s', (printed, analyte) => {
  expect(analyteNamed(printed)).toBe(analyte);
});

test.each([
  ['', 12],
  ['כולסט', ['cholesterolTotal', 'ldl', 'hdl']],
  ['LDL-Chol', ['ldl']],
  ['LDL-Cholesterol (direct)', ['ldl']],
  ['זרחן', []],
])('looking for "%s" finds %j', (typed, found) => {
  const ids = findAnalytes(typed);
  expect(typeof found === 'number' ? ids.length : ids).toEqual(found);
});
