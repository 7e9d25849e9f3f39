import { he } from '@/i18n/he';
import type { InsightComparison } from './compare-periods';

/** A change of less than this part of the goal is none that anybody feels. */
const SLIGHT_CHANGE = 0.05;

/** Whoever reaches the goal has nothing to come back to, however much it was before. */
export function stepsAdvice(comparison: InsightComparison, goal: number): string {
  const { insightStepsLessAction, insightStepsMoreAction, insightStepsSteadyAction } = he.uxRefresh;
  const { direction, absoluteChange, currentAverage } = comparison;
  const isSlight = (absoluteChange ?? 0) < SLIGHT_CHANGE * goal;
  if (isSlight || direction === 'same' || direction === 'insufficient') {
    return insightStepsSteadyAction;
  }
  if (direction === 'more') return insightStepsMoreAction;
  return (currentAverage ?? 0) >= goal ? insightStepsSteadyAction : insightStepsLessAction;
}
