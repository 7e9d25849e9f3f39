import { formatNumber } from '@/i18n/format';
import type { Strings } from '@/i18n/he';
import type { DayScore, ScoreComponent } from '@/store/scoring';

/** The day's steps as the score counts them. */
export function movementOf({ components }: DayScore): ScoreComponent | undefined {
  return components.find(({ key }) => key === 'movement');
}

export function stepsText(movement: ScoreComponent | undefined, common: Strings['common']): string {
  const steps = movement?.achieved;
  return steps === undefined ? common.notMeasured : formatNumber(steps);
}
