import { formatNumber, ltr } from '@/i18n/format';
import { ANALYTES, type AnalyteId } from '@/store/analytes';
import type { LabPoint } from '@/store/lab-trends';

/** A value with sign and unit, such as "<5 mg/dL", isolated for use in Hebrew text. */
export const formatLabValue = (analyteId: AnalyteId, { sign, value, unit }: LabPoint) =>
  ltr(`${sign ?? ''}${formatNumber(value, ANALYTES[analyteId].decimals)} ${unit}`);
