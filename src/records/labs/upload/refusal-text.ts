import { fill } from '@/i18n/fill';
import type { Strings } from '@/i18n/he';
import { ANALYTES } from '@/store/analytes';
import { isAmbiguousNumber, splitSign } from '@/store/lab-values';
import type { ManualReportCheck } from '../lab-report';

type Labs = Strings['labs'];

/** Why a value is not taken, and how to write it where that is the question. */
export function valueRefusal(typed: string, labs: Labs): string {
  const { value } = splitSign(typed);
  if (!isAmbiguousNumber(value)) return labs.invalidValue;
  const [high, low] = [value.replace(',', ''), value.replace(',', '.')];
  return fill(labs.ambiguousValue, { value, high, low });
}

export function reportRefusal(refusal: ManualReportCheck & { ok: false }, labs: Labs): string {
  if (refusal.reason === 'date') return labs.invalidSampleDate;
  const { analyteId, value } = refusal.entry;
  const text = refusal.reason === 'unit' ? labs.invalidUnit : valueRefusal(value, labs);
  return `${ANALYTES[analyteId].nameHe}: ${text}`;
}
