import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';

/** On how many of some days anything was measured. */
export function coverageOf(measured: number, total: number): string {
  const { coverage, oneDayMeasured, oneDayMissing } = he.stepsDashboard;
  if (total === 1) return measured === 1 ? oneDayMeasured : oneDayMissing;
  return fill(coverage, { measured, total });
}
