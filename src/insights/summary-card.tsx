import { counted } from '@/i18n/counted';
import { fill } from '@/i18n/fill';
import { formatDateRange, formatScore, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import {
  averageScore,
  type DayScore,
  DEFAULT_SCORING_CONFIG,
  MOST_SCORE,
  persistenceDays,
} from '@/store/scoring';
import { AdaptiveGrid, Card, Divider, Metric, Row, Stack, space, Txt } from '@/ui';
import type { InsightPeriods } from './periods';

const { persistenceThreshold: min } = DEFAULT_SCORING_CONFIG;

type SummaryCardProps = { periods: InsightPeriods; scores: readonly DayScore[] };

export function SummaryCard({ periods, scores }: SummaryCardProps) {
  const { common, friends, insights, score, uiJournal } = he;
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
        <AdaptiveGrid minItemWidth={130}>
          <Metric
            label={uiJournal.scoreAverage}
            value={average === null ? common.noData : formatScore(average)}
            caption={average === null ? undefined : fill(score.outOf, { total: MOST_SCORE })}
          />
          <Metric
            label={friends.persistenceDays}
            value={outOf > 0 ? ltr(`${done} / ${outOf}`) : common.noData}
            caption={outOf > 0 ? fill(insights.persistenceNote, { min }) : undefined}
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
