import { counted } from '@/i18n/counted';
import { formatDateRange, formatNumber, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { averageScore, type DayScore, persistenceDays } from '@/store/scoring';
import { AdaptiveGrid, Card, Divider, Metric, Row, Stack, space, Txt } from '@/ui';
import type { InsightPeriods } from './periods';

type SummaryCardProps = { periods: InsightPeriods; scores: readonly DayScore[] };

export function SummaryCard({ periods, scores }: SummaryCardProps) {
  const { common, friends, insights, uiJournal } = he;
  const { average, scoredDays } = averageScore(scores);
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
        <AdaptiveGrid minItemWidth={170}>
          <Metric
            label={uiJournal.scoreAverage}
            value={average === null ? common.noData : formatNumber(average, 1)}
          />
          <Metric
            label={friends.persistenceDays}
            value={outOf > 0 ? ltr(`${done} / ${outOf}`) : common.noData}
          />
        </AdaptiveGrid>
        {scores.length > 0 ? (
          <>
            <Divider />
            <Txt variant="bodySm" tone="muted">
              {`${insights.coverageNote} ${scoredDays} ${common.of} ${counted(scores.length, 'days')}`}
            </Txt>
          </>
        ) : null}
      </Stack>
    </Card>
  );
}
