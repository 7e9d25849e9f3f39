import { StyleSheet } from 'react-native';
import { formatDate, formatNumber } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { AdaptiveGrid, Card, Row, Stack, space, Txt } from '@/ui';
import type { StepHistory } from '../step-history';

export function PeriodMetrics({ history }: { history: StepHistory }) {
  const { stepsDashboard } = useApp().strings;
  const { total, average, best, daysAtCurrentGoal, measuredDays } = history;
  return (
    <AdaptiveGrid minItemWidth={220} maxColumns={4} gap={space.md}>
      <Metric label={stepsDashboard.total} value={total} />
      <Metric label={stepsDashboard.average} value={average} />
      <Metric
        label={stepsDashboard.best}
        value={best?.value ?? null}
        note={best ? formatDate(best.date) : undefined}
      />
      <Metric
        label={stepsDashboard.goalDays}
        value={measuredDays > 0 ? daysAtCurrentGoal : null}
        note={stepsDashboard.goalComparison}
      />
    </AdaptiveGrid>
  );
}

type MetricProps = { label: string; value: number | null; note?: string };

function Metric({ label, value, note }: MetricProps) {
  const { noData } = useApp().strings.common;
  return (
    <Card padded={false} style={styles.card}>
      <Row gap={space.md} justify="space-between">
        <Stack gap={2} style={styles.texts}>
          <Txt variant="bodySm" weight="medium">
            {label}
          </Txt>
          {note ? (
            <Txt variant="caption" tone="muted">
              {note}
            </Txt>
          ) : null}
        </Stack>
        {value === null ? (
          <Txt weight="bold" tone="muted">
            {noData}
          </Txt>
        ) : (
          <Txt variant="h2" weight="black" accessibilityRole="text">
            {formatNumber(value)}
          </Txt>
        )}
      </Row>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: {
    flex: 1,
    minHeight: 68,
    justifyContent: 'center',
    paddingHorizontal: space.xl,
    paddingVertical: space.md,
  },
  texts: { flex: 1, minWidth: 0 },
});
