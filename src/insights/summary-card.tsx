import { counted } from '@/i18n/counted';
import { formatDateRange, formatNumber, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { type DayScore, persistenceDays } from '@/store/scoring';
import { AdaptiveGrid, Card, Divider, Metric, Row, Stack, space, Txt } from '@/ui';
import type { InsightPeriods } from './periods';

type SummaryCardProps = { periods: InsightPeriods; scores: readonly DayScore[] };

export function SummaryCard({ periods, scores }: SummaryCardProps) {
  const { common, friends, insights, uiJournal } = he;
  const scored = scores.flatMap(({ state, score }) =>
    state === 'scored' && score !== null ? [score] : [],
  );
  const total = scored.reduce((sum, score) => sum + score, 0);
  const { done, outOf } = persistenceDays(scores);
  return (
    <Card>
      <Stack gap={space.lg}>
        <Row wrap justify="space-between">
          <Txt variant="h3" weight="bold">
            {uiJournal.periodSummary}
          </Txt>
          <Txt variant="caption" tone="muted">
            {formatDateRange(periods.from, periods.to)}
          </Txt>
        </Row>
        <AdaptiveGrid minItemWidth={130}>
          <Metric
            label={uiJournal.scoreAverage}
            value={scored.length > 0 ? formatNumber(total / scored.length, 1) : common.noData}
          />
          <Metric label={friends.persistenceDays} value={ltr(`${done} / ${outOf}`)} />
        </AdaptiveGrid>
        <Divider />
        <Txt variant="bodySm" tone="muted">
          {`${insights.coverageNote} ${scored.length} ${common.of} ${counted(scores.length, 'days')}`}
        </Txt>
      </Stack>
    </Card>
  );
}
