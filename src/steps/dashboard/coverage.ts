import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';

/** On how many of some days anything was measured. */
export const coverageOf = (measured: number, total: number) =>
  fill(he.stepsDashboard.coverage, { measured, total });
