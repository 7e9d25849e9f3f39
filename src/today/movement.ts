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

/**
 * Toward the goal that is shown beside it. The score goes by the one of the day's plan, which stays until
 * tomorrow when the goal is changed.
 */
export function stepsRatio(
  movement: ScoreComponent | undefined,
  stepsTarget: number,
): number | null {
  const steps = movement?.achieved;
  return steps === undefined ? null : Math.min(1, steps / stepsTarget);
}
