import { expect, test } from 'vitest';
import { analyteNamed, findAnalytes } from './analyte-names';
import { ANALYTE_IDS } from './analytes';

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
  ['Specimen number', null],
  ['GLUCOSE, FASTING (S)', 'glucose'],
  ['Glucose, Urine', null],
  ['U-Glucose', null],
  ['גלוקוז בשתן', null],
  ['Glucose 2h post 75g', null],
  ['גלוקוז שעתיים לאחר העמסה', null],
  ['Estimated Average Glucose', null],
  ['Estimated GFR (CKD-EPI)', 'egfr'],
  ['MCH', null],
  ['Hb A2', null],
  ['CHOLESTEROL-HDL', 'hdl'],
  ['Cholesterol/HDL', null],
  ['VLDL Cholesterol', null],
  ['Albumin/Creatinine', null],
  ['1,25-(OH)2 Vitamin D', null],
])('the report’s "%s" is %s', (printed, analyte) => {
  expect(analyteNamed(printed)).toBe(analyte);
});

test.each([
  ['', ANALYTE_IDS],
  ['כולסט', expect.arrayContaining(['cholesterolTotal', 'ldl', 'hdl'])],
  ['LDL-Chol', ['ldl']],
  ['LDL-Cholesterol (direct)', ['ldl']],
  ['מספר הדגימה', []],
])('looking for "%s" finds %j', (typed, found) => {
  expect(findAnalytes(typed)).toEqual(found);
});
