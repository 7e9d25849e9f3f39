import { formatNumber, ltr } from '@/i18n/format';
import { ANALYTES, type AnalyteId } from '@/store/analytes';
import type { LabPoint } from '@/store/lab-trends';

/** "<5 mg/dL", in this order also inside a Hebrew sentence. */
export const formatLabValue = (analyteId: AnalyteId, { sign, value, unit }: LabPoint) =>
  ltr(`${sign ?? ''}${formatNumber(value, ANALYTES[analyteId].decimals)} ${unit}`);
