import { formatNumber, ltr } from '@/i18n/format';
import { ANALYTES, type AnalyteId } from '@/store/analytes';
import type { LabPoint } from '@/store/lab-trends';

/** A value in a unit without a conversion isn't rounded: the analyte's decimals are for its own unit. */
export function labDecimals(analyteId: AnalyteId, value: number, unit: string): number {
  const { canonicalUnit, decimals } = ANALYTES[analyteId];
  const [, own = ''] = String(value).split('.');
  return unit === canonicalUnit ? decimals : Math.max(decimals, own.length);
}

/** A value with sign and unit, such as "<5 mg/dL", isolated for use in Hebrew text. */
export const formatLabValue = (analyteId: AnalyteId, { sign, value, unit }: LabPoint) =>
  ltr(`${sign ?? ''}${formatNumber(value, labDecimals(analyteId, value, unit))} ${unit}`);
