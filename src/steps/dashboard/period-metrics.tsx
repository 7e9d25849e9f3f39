import { formatDate, formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { AdaptiveGrid, MetricCard, space } from '@/ui';
import type { StepHistory } from '../step-history';

const formatCount = (count: number | null) => (count === null ? null : formatNumber(count));

export function PeriodMetrics({ history }: { history: StepHistory }) {
  const { stepsDashboard } = he;
  const { total, average, best, daysAtCurrentGoal, measuredDays } = history;
  return (
    <AdaptiveGrid minItemWidth={220} maxColumns={4} gap={space.md}>
      <MetricCard label={stepsDashboard.total} value={formatCount(total)} />
      <MetricCard label={stepsDashboard.average} value={formatCount(average)} />
      <MetricCard
        label={stepsDashboard.best}
        value={formatCount(best?.value ?? null)}
        note={best ? formatDate(best.date) : undefined}
      />
      <MetricCard
        label={stepsDashboard.goalDays}
        value={measuredDays > 0 ? formatNumber(daysAtCurrentGoal) : null}
        note={stepsDashboard.goalComparison}
      />
    </AdaptiveGrid>
  );
}
