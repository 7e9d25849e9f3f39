import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import type { DayScore, ScoreComponent } from '@/store/scoring';

/** The day's steps as the score counts them. */
export function movementOf({ components }: DayScore): ScoreComponent | undefined {
  return components.find(({ key }) => key === 'movement');
}

export function stepsText(movement: ScoreComponent | undefined): string {
  const steps = movement?.achieved;
  return steps === undefined ? he.common.notMeasured : formatNumber(steps);
}
