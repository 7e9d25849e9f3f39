import { fill } from '@/i18n/fill';
import { formatDuration, formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import type { InsightComparison } from './compare-periods';

export type Focus = 'steps' | 'sleep';

/** The texts and formats for steps or sleep. */
export function measureTexts(focus: Focus) {
  const { common, insights, sleep, today, uiJournal } = he;
  return focus === 'steps'
    ? {
        title: today.stepsCard,
        unit: common.steps,
        average: uiJournal.stepsAverage,
        coverage: uiJournal.daysWithData,
        more: insights.stepsMore,
        less: insights.stepsLess,
        open: insights.openSteps,
        href: '/steps' as const,
        format: (steps: number) => formatNumber(steps),
      }
    : {
        title: sleep.title,
        unit: common.minutes,
        average: uiJournal.sleepAverage,
        coverage: uiJournal.nightsWithData,
        more: insights.sleepMore,
        less: insights.sleepLess,
        open: insights.openSleep,
        href: '/sleep' as const,
        format: formatDuration,
      };
}

/** One sentence that describes the change. */
export function changeText(focus: Focus, { direction, absoluteChange }: InsightComparison): string {
  const { more, less, format } = measureTexts(focus);
  if (direction === 'insufficient') return he.insights.minimumComparison;
  if (direction === 'same') return he.insights.sameAverage;
  return fill(direction === 'more' ? more : less, { change: format(absoluteChange ?? 0) });
}
