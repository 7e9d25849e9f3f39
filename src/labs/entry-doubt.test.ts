import { expect, test } from 'vitest';
import type { AnalyteId } from '@/store/analytes';
import { findDoubt } from './entry-doubt';

const last = (value: number, unit: string) => ({
  resultId: 'last',
  sampledAt: '2026-01-01',
  value,
  unit,
  comparable: true,
  changeFlags: [],
  sign: null,
  originalValue: value,
  originalUnit: unit,
});

test.each<{ of: AnalyteId; read: string; unit: string; before?: number; doubt: string | null }>([
  { of: 'hba1c', read: '5.5', unit: '%', doubt: null },
  { of: 'hba1c', read: '55', unit: '%', doubt: 'farOff' },
  { of: 'glucose', read: '5,3', unit: 'mmol/L', doubt: null },
  { of: 'glucose', read: '5,3', unit: 'mg/dL', doubt: 'farOff' },
  { of: 'ferritin', read: '480', unit: 'ng/mL', doubt: null },
  { of: 'ferritin', read: '480', unit: 'ng/mL', before: 45, doubt: 'farOff' },
  { of: 'ferritin', read: '90', unit: 'ng/mL', before: 45, doubt: null },
  { of: 'ferritin', read: '1,250', unit: 'ng/mL', doubt: 'ambiguous' },
  { of: 'ldl', read: '1O1', unit: 'mg/dL', doubt: 'notANumber' },
  { of: 'ldl', read: '101', unit: 'mg/dI', doubt: 'unknownUnit' },
  { of: 'egfr', read: '> 90', unit: 'mL/min/1.73m²', doubt: null },
  { of: 'ldl', read: '', unit: 'mg/dL', doubt: null },
])('$of of "$read $unit" after $before: $doubt', ({ of, read, unit, before, doubt }) => {
  const entry = { id: 'e', analyteId: of, value: read, unit };
  expect(findDoubt(entry, before ? last(before, unit) : undefined)).toBe(doubt);
});
