import { formatDate, formatDateRange, weekdayShort } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Amount, Card, LineChart, type LinePoint, Row, Stack, Txt, useTheme } from '@/ui';
import { type StepHistory, type StepHistoryDay, summarizeStepWeeks } from '../step-history';
import { coverageOf } from './coverage';

function linePoints(days: readonly StepHistoryDay[]): LinePoint[] {
  return days.flatMap(({ date, value }, t) =>
    value === null
      ? []
      : [
          {
            key: date,
            t,
            value,
            label: weekdayShort(date),
            breakBefore: t > 0 && days[t - 1]?.value === null,
          },
        ],
  );
}

export function WeekCard({ history }: { history: StepHistory }) {
  const { common, stepsDashboard } = he;
  const { colors } = useTheme();
  const week = summarizeStepWeeks(history)[0];
  if (!week) return null;
  const points = linePoints(history.days.slice(-7));
  return (
    <Card>
      <Stack>
        <Stack gap={2}>
          <Txt variant="h3" weight="bold">
            {stepsDashboard.weeklyTrend}
          </Txt>
          <Txt variant="caption" tone="muted">
            {stepsDashboard.weeklyTrendBody}
          </Txt>
        </Stack>
        <Row wrap justify="space-between" align="baseline">
          {week.total === null ? (
            <Txt weight="bold" tone="muted">
              {common.noData}
            </Txt>
          ) : (
            <Amount count={week.total} of="steps" />
          )}
          <Txt variant="caption" tone="muted">
            {week.from === week.to ? formatDate(week.from) : formatDateRange(week.from, week.to)}
          </Txt>
        </Row>
        {points.length > 0 ? (
          <LineChart points={points} height={172} color={colors.domainSteps} direction="ltr" />
        ) : (
          <Txt variant="bodySm" tone="muted">
            {stepsDashboard.noHistory}
          </Txt>
        )}
        <Txt variant="caption" tone="muted">
          {coverageOf(week.measuredDays, week.days)}
        </Txt>
      </Stack>
    </Card>
  );
}
