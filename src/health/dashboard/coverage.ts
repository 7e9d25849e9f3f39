import { fill } from '@/i18n/fill';
import type { Strings } from '@/i18n/he';

/** On how many of some days anything was measured. */
export function coverageOf(
  { coverage, oneDayMeasured, oneDayMissing }: Strings['stepsDashboard'],
  measured: number,
  total: number,
): string {
  if (total === 1) return measured === 1 ? oneDayMeasured : oneDayMissing;
  return fill(coverage, { measured, total });
}
