import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { ANALYTES } from '@/store/analytes';
import { isAmbiguousNumber, splitSign } from '@/store/lab-values';
import type { ManualReportCheck } from '../lab-report';

/** Why a value is not taken, and how to write it where that is the question. */
export function valueRefusal(typed: string): string {
  const { labs } = he;
  const { value } = splitSign(typed);
  if (!isAmbiguousNumber(value)) return labs.invalidValue;
  const [high, low] = [value.replace(',', ''), value.replace(',', '.')];
  return fill(labs.ambiguousValue, { value, high, low });
}

export function reportRefusal(refusal: ManualReportCheck & { ok: false }): string {
  const { labs } = he;
  if (refusal.reason === 'date') return labs.invalidSampleDate;
  const { analyteId, value } = refusal.entry;
  const text = refusal.reason === 'unit' ? labs.invalidUnit : valueRefusal(value);
  return `${ANALYTES[analyteId].nameHe}: ${text}`;
}
