import { formatDate, formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { AdaptiveGrid, MetricCard, space } from '@/ui';
import type { StepHistory } from '../step-history';

const inWords = (count: number | null) => (count === null ? null : formatNumber(count));

export function PeriodMetrics({ history }: { history: StepHistory }) {
  const { stepsDashboard } = he;
  const { total, average, best, daysAtCurrentGoal, measuredDays } = history;
  return (
    <AdaptiveGrid minItemWidth={220} maxColumns={4} gap={space.md}>
      <MetricCard label={stepsDashboard.total} value={inWords(total)} />
      <MetricCard label={stepsDashboard.average} value={inWords(average)} />
      <MetricCard
        label={stepsDashboard.best}
        value={inWords(best?.value ?? null)}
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
