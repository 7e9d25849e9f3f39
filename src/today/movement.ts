import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import type { DayScore, ScoreComponent } from '@/store/scoring';

/** The score component of the day's steps. */
export function movementOf({ components }: DayScore): ScoreComponent | undefined {
  return components.find(({ key }) => key === 'movement');
}

export function stepsText(movement: ScoreComponent | undefined): string {
  const steps = movement?.achieved;
  return steps === undefined ? he.common.notMeasured : formatNumber(steps);
}
