import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';

/** Text that says how many of the days have a measurement. */
export const coverageOf = (measured: number, total: number) =>
  fill(he.stepsDashboard.coverage, { measured, total });
