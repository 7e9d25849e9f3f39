import { FEWEST_DAYS, type InsightComparison } from './compare-periods';

export type Focus = 'steps' | 'sleep';

/** The lower, the more a small step would do. */
function rank({ direction, currentCount }: InsightComparison): number {
  if (direction === 'less') return 0;
  return currentCount >= FEWEST_DAYS ? 1 : 2 + currentCount;
}

/** What fell comes first, then what can be told; of what cannot, the one that lacks more days. */
export function mainFocus(steps: InsightComparison, sleep: InsightComparison): Focus {
  return rank(sleep) < rank(steps) ? 'sleep' : 'steps';
}
