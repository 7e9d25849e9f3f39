import { fill } from '@/i18n/fill';
import { formatDate, formatDateRange, formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { AdaptiveGrid, SectionHeader, Stack, Txt } from '@/ui';
import { ComparisonCard } from './comparison-card';
import type { InsightsData } from './read-insights';
import { stepGoalEvidence } from './step-goal-evidence';

export function ComparisonSection({ data }: { data: InsightsData }) {
  const { session, stepsTarget } = useApp();
  const { health, insights, uxRefresh } = he;
  const { periods, stepDays, sleepDays, stepsComparison, sleepComparison } = data;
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
          highlight={
            mostActiveDay
              ? fill(uxRefresh.insightMostActiveDay, {
                  date: formatDate(mostActiveDay.date),
                  value: formatNumber(mostActiveDay.value),
                })
              : null
          }
          badge={session.isDemo ? health.demoAdapter : null}
        />
        <ComparisonCard
          focus="sleep"
          periods={periods}
          days={sleepDays}
          comparison={sleepComparison}
          note={insights.sleepSourcesNote}
        />
      </AdaptiveGrid>
    </Stack>
  );
}
