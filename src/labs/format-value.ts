import { formatNumber, ltr } from '@/i18n/format';
import { ANALYTES, type AnalyteId } from '@/store/analytes';
import type { LabPoint } from '@/store/lab-trends';

export const formatLabNumber = (analyteId: AnalyteId, { sign, value }: LabPoint) =>
  `${sign ?? ''}${formatNumber(value, ANALYTES[analyteId].decimals)}`;

/** "<5 mg/dL", in this order also inside a Hebrew sentence. */
export const formatLabValue = (analyteId: AnalyteId, point: LabPoint) =>
  ltr(`${formatLabNumber(analyteId, point)} ${point.unit}`);
