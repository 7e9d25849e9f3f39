import { withoutDirectionMarks } from '@/i18n/direction-marks';
import { ANALYTES, isAnalyteId, type UnitConversion } from './analytes';
import { type DateKey, isCalendarDay } from './days';
import type { LabResultRecord } from './lab-results';
import { roundTo } from './rounding';

/** The sign of a value that is only known to be below or above a limit. */
type LabSign = '<' | '>';

/** The fields of a draft entry that are stored as a result. */
export type LabDraftValue = {
  id: string;
  analyteId: string | null;
  rawValue: string;
  rawUnit: string | null;
  sign: LabSign | null;
  referenceRange: { low: number | null; high: number | null } | null;
  labFlag: string | null;
};

export type LabReportSource = {
  ownerId: string;
  documentId: string;
  sampledAt: string | null;
  labName: string | null;
  method: string | null;
};

const EARLIEST_SAMPLE = '1900-01-01';

/** Refuses future dates and implausibly old ones. */
export function isSampleDay(text: string, today: DateKey): boolean {
  return isCalendarDay(text) && text >= EARLIEST_SAMPLE && text <= today;
}

export class ExtractionError extends Error {
  override readonly name = 'ExtractionError';
}

export function splitSign(text: string): { sign: LabSign | null; value: string } {
  const trimmed = withoutDirectionMarks(text).trim();
  const sign = trimmed[0];
  return sign === '<' || sign === '>'
    ? { sign, value: trimmed.slice(1).trim() }
    : { sign: null, value: trimmed };
}

const compact = (text: string) => withoutDirectionMarks(text).replace(/\s/g, '');

/**
 * "1,250" is 1250 or 1.25, depending on the country. "0,950" is not ambiguous: it can only have a
 * decimal comma.
 */
export const isAmbiguousNumber = (text: string) => /^-?[1-9]\d{0,2},\d{3}$/.test(compact(text));

/** Parses a number as printed on reports, with a decimal comma or point and direction marks. */
export function parseDecimal(text: unknown): number | null {
  if (typeof text !== 'string' || isAmbiguousNumber(text)) return null;
  const plain = compact(text).replace(',', '.');
  if (!/^-?\d+(\.\d+)?$/.test(plain)) return null;
  const value = Number(plain);
  return Number.isFinite(value) ? value : null;
}

const normalizeUnit = (unit: string) => unit.trim().toLowerCase();

export function toCanonicalUnit(
  analyteId: string,
  value: number,
  unit: string,
): { value: number; unit: string; rule: UnitConversion | null } | null {
  if (!isAnalyteId(analyteId)) return null;
  const { canonicalUnit, decimals, conversions } = ANALYTES[analyteId];
  const given = normalizeUnit(unit);
  if (given === normalizeUnit(canonicalUnit)) return { value, unit: canonicalUnit, rule: null };
  const rule = conversions.find(({ from }) => normalizeUnit(from) === given);
  return rule ? { value: roundTo(value * rule.factor, decimals), unit: canonicalUnit, rule } : null;
}

export function confirmDraftResult(
  draft: LabDraftValue,
  report: LabReportSource,
  options: { confirmedAt: string; reportVersion: number },
): LabResultRecord {
  if (!draft.analyteId) throw new ExtractionError('לא ניתן לאשר תוצאה בלי זיהוי המדד');
  if (!report.sampledAt) {
    throw new ExtractionError('לא ניתן לאשר תוצאה בלי תאריך לקיחת דגימה');
  }
  const originalValue = parseDecimal(draft.rawValue);
  if (originalValue === null) throw new ExtractionError(`ערך לא תקין: ${draft.rawValue}`);
  const originalUnit = draft.rawUnit?.trim() ?? '';
  const normalized = toCanonicalUnit(draft.analyteId, originalValue, originalUnit);
  return {
    id: draft.id,
    ownerId: report.ownerId,
    documentId: report.documentId,
    reportVersion: options.reportVersion,
    analyteId: draft.analyteId,
    sampledAt: report.sampledAt,
    originalValue,
    originalUnit,
    sign: draft.sign,
    normalizedValue: normalized?.value ?? null,
    normalizedUnit: normalized?.unit ?? null,
    conversionBasis: normalized?.rule?.basis ?? null,
    referenceLow: draft.referenceRange?.low ?? null,
    referenceHigh: draft.referenceRange?.high ?? null,
    labFlag: draft.labFlag,
    labName: report.labName,
    method: report.method,
    reviewStatus: 'confirmed',
    confirmedAt: options.confirmedAt,
  };
}
