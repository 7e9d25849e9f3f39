import { describe, expect, test } from 'vitest';
import {
  confirmDraftResult,
  ExtractionError,
  isSampleDay,
  type LabReportSource,
  parseDecimal,
  splitSign,
} from './lab-values';

const report: LabReportSource = {
  ownerId: 'dana',
  documentId: 'doc',
  sampledAt: '2026-05-15',
  labName: 'מעבדה',
  method: null,
};
const options = { confirmedAt: '2026-05-16T08:00:00.000Z', reportVersion: 1 };

function confirm(
  analyteId: string | null,
  rawValue: string,
  rawUnit: string | null,
  from = report,
) {
  const draft = { id: 'r', analyteId, rawValue, rawUnit, sign: null, labFlag: null };
  return confirmDraftResult({ ...draft, referenceRange: { low: null, high: 5.7 } }, from, options);
}

test.each([
  ['5,6', 5.6],
  [' 1 \u200f2\u200e ', 12],
  ['\u20665.4\u2069', 5.4],
  ['-0.5', -0.5],
  ['1,234,5', null],
  ['1,000', null],
  ['0,950', 0.95],
  ['-12,\u200f500', null],
  ['1000,5', 1000.5],
  ['1,0000', 1],
  ['12.', null],
  ['.5', null],
  ['+5', null],
  ['', null],
  [12, null],
  ['9'.repeat(400), null],
])('%j reads as %j', (text, value) => {
  expect(parseDecimal(text)).toBe(value);
});

test.each([
  ['2026-05-15', true],
  ['1900-01-01', true],
  ['1899-12-31', false],
  ['2026-05-16', false],
  ['2026-02-30', false],
  ['15.05.2026', false],
])('on 2026-05-15, %s can be the day of a sample: %s', (day, can) => {
  expect(isSampleDay(day, '2026-05-15')).toBe(can);
});

test('a leading sign is split off the value', () => {
  expect(splitSign('  < 0.5 ')).toEqual({ sign: '<', value: '0.5' });
  expect(splitSign('\u200e<\u202a0.5\u202c')).toEqual({ sign: '<', value: '0.5' });
  expect(splitSign(' 0.5 ')).toEqual({ sign: null, value: '0.5' });
});

describe('a confirmed result', () => {
  test.each([
    { of: 'glucose', given: ['5,6', 'mmol/L'], gives: [101, 'mg/dL'], converted: true },
    { of: 'glucose', given: ['95.4', ' MG/DL '], gives: [95.4, 'mg/dL'], converted: false },
    { of: 'vitaminD25oh', given: ['30', 'nmol/L'], gives: [12, 'ng/mL'], converted: true },
    { of: 'creatinine', given: ['80', 'µmol/L'], gives: [0.9, 'mg/dL'], converted: true },
    { of: 'creatinine', given: ['80', '\u03bcmol/L'], gives: [null, null], converted: false },
    { of: 'hba1c', given: ['5.4', '%'], gives: [5.4, '%'], converted: false },
    { of: 'hba1c', given: ['36', 'mmol/mol'], gives: [null, null], converted: false },
    { of: 'ferritin', given: ['36', null], gives: [null, null], converted: false },
  ])('of $of $given gives $gives', ({ of, given: [value, unit], gives, converted }) => {
    const result = confirm(of, value ?? '', unit ?? null);

    expect([result.normalizedValue, result.normalizedUnit]).toEqual(gives);
    expect(result.conversionBasis !== null).toBe(converted);
    expect(result.originalUnit).toBe(unit?.trim() ?? '');
  });

  test('keeps what the report said', () => {
    expect(confirm('glucose', '5,6', 'mmol/L')).toMatchObject({
      originalValue: 5.6,
      originalUnit: 'mmol/L',
      conversionBasis: 'משקל מולקולרי גלוקוז 180.156 g/mol',
      referenceLow: null,
      referenceHigh: 5.7,
      labName: 'מעבדה',
      reviewStatus: 'confirmed',
    });
  });

  test.each([
    {
      missing: 'the measure',
      of: null,
      sampledAt: null,
      says: 'לא ניתן לאשר תוצאה בלי זיהוי המדד',
    },
    {
      missing: 'the day',
      of: 'ldl',
      sampledAt: null,
      says: 'לא ניתן לאשר תוצאה בלי תאריך לקיחת דגימה',
    },
    { missing: 'a number', of: 'ldl', sampledAt: '2026-05-15', says: 'ערך לא תקין: high' },
  ])('is refused without $missing', ({ of, sampledAt, says }) => {
    const attempt = () => confirm(of, 'high', 'mg/dL', { ...report, sampledAt });

    expect(attempt).toThrow(new ExtractionError(says));
  });
});
