import { ANALYTES, type AnalyteId } from '@/store/analytes';
import type { LabPoint } from '@/store/lab-trends';
import { isAmbiguousNumber, parseDecimal, splitSign, toCanonicalUnit } from '@/store/lab-values';
import type { LabEntry } from './lab-report';

/** Why a value may have been read or typed wrong. */
export type EntryDoubt = 'ambiguous' | 'notANumber' | 'unknownUnit' | 'farOff';

/**
 * Wide enough for very ill people, in canonical units: what lies outside has most likely lost its
 * decimal point. It says nothing about anybody's health.
 */
const BELIEVABLE: Readonly<Record<AnalyteId, readonly [least: number, most: number]>> = {
  glucose: [20, 1000],
  hba1c: [3, 20],
  cholesterolTotal: [40, 900],
  ldl: [10, 800],
  hdl: [8, 200],
  triglycerides: [15, 6000],
  hemoglobin: [2, 26],
  ferritin: [1, 20_000],
  vitaminB12: [30, 10_000],
  vitaminD25oh: [2, 250],
  creatinine: [0.1, 25],
  egfr: [1, 200],
};

/** A lost decimal point makes ten times as much; few values really change like that. */
const FAR_FROM_LAST = 6;

export function doubtAbout(
  { analyteId, value, unit }: LabEntry,
  last?: LabPoint,
): EntryDoubt | null {
  const text = splitSign(value).value;
  if (!text) return null;
  if (isAmbiguousNumber(text)) return 'ambiguous';
  const number = parseDecimal(text);
  if (number === null) return 'notANumber';
  const canonical = toCanonicalUnit(analyteId, number, unit);
  if (!canonical) return unit.trim() ? 'unknownUnit' : null;
  const [least, most] = BELIEVABLE[analyteId];
  if (canonical.value < least || canonical.value > most) return 'farOff';
  if (last?.unit !== ANALYTES[analyteId].canonicalUnit) return null;
  const ratio = canonical.value / last.value;
  return ratio > FAR_FROM_LAST || ratio < 1 / FAR_FROM_LAST ? 'farOff' : null;
}
