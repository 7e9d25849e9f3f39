import { ANALYTES } from '@/store/analytes';
import type { LabPoint } from '@/store/lab-trends';
import { isAmbiguousNumber, parseDecimal, splitSign, toCanonicalUnit } from '@/store/lab-values';
import type { LabEntry } from './lab-report';

/** Why a value was probably misread or mistyped. */
type EntryDoubt = 'ambiguous' | 'notANumber' | 'unknownUnit' | 'farOff';

/** The factor from the last value that hints at a lost decimal point, which changes it tenfold. */
const FAR_FROM_LAST = 6;

/** Checks an entry for likely mistakes; null if there are none. */
export function findDoubt(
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
  const { plausible, canonicalUnit } = ANALYTES[analyteId];
  const [least, most] = plausible;
  if (canonical.value < least || canonical.value > most) return 'farOff';
  if (last?.unit !== canonicalUnit) return null;
  const ratio = canonical.value / last.value;
  return ratio > FAR_FROM_LAST || ratio < 1 / FAR_FROM_LAST ? 'farOff' : null;
}
