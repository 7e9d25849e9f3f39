import { fill } from '@/i18n/fill';
import { formatDate, formatDateRange, formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { AdaptiveGrid, SectionHeader, Stack, Txt } from '@/ui';
import type { InsightComparison } from './compare-periods';
import { ComparisonCard } from './comparison-card';
import type { InsightsData } from './read-insights';
import { stepGoalEvidence } from './step-goal-evidence';

export function ComparisonSection({ data }: { data: InsightsData }) {
  const { stepsTarget } = useApp();
  const { insights, uxRefresh } = he;
  const { periods, stepDays, sleepDays, stepsComparison, sleepComparison } = data;
  const isComparable = (compared: InsightComparison) => compared.direction !== 'insufficient';
  const [hasSteps, hasSleep] = [isComparable(stepsComparison), isComparable(sleepComparison)];
  const { mostActiveDay } = stepGoalEvidence(stepDays, stepsTarget);
  return (
    <Stack>
      <Stack gap={0}>
        <SectionHeader
          title={insights.comparisonTitle}
          subtitle={formatDateRange(periods.from, periods.to)}
        />
        <Txt variant="caption" tone="muted">
          {insights.completeDaysBody}
        </Txt>
      </Stack>
      <AdaptiveGrid minItemWidth={300}>
        <ComparisonCard
          focus="steps"
          periods={periods}
          days={stepDays}
          comparison={stepsComparison}
          isMissing={!hasSteps && hasSleep}
          note={
            mostActiveDay
              ? fill(uxRefresh.insightMostActiveDay, {
                  date: formatDate(mostActiveDay.date),
                  value: formatNumber(mostActiveDay.value),
                })
              : null
          }
        />
        <ComparisonCard
          focus="sleep"
          periods={periods}
          days={sleepDays}
          comparison={sleepComparison}
          isMissing={!hasSleep && hasSteps}
          note={insights.sleepSourcesNote}
        />
      </AdaptiveGrid>
      <Txt variant="caption" tone="muted">
        {insights.missingIsNotZero}
      </Txt>
    </Stack>
  );
}
