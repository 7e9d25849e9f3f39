import { useRouter } from 'expo-router';
import { fill } from '@/i18n/fill';
import { formatDateRange, formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { barDate } from '@/screen/axis-dates';
import { useApp } from '@/screen/use-app';
import { BarChart, Button, Card, ChartFrame, Stack, space, Txt } from '@/ui';
import type { StepHistory } from '../step-history';
import { coverageOf } from './coverage';

export function HistoryChart({ history }: { history: StepHistory }) {
  const { stepsTarget, today } = useApp();
  const { common, stepsDashboard } = he;
  const router = useRouter();
  const { days, from, to, measuredDays, total, average } = history;
  const hasData = total !== null && average !== null;
  const coverage = coverageOf(measuredDays, days.length);
  return (
    <Card>
      <ChartFrame
        title={stepsDashboard.history}
        period={formatDateRange(from, to)}
        unit={common.steps}
        hasData={hasData}
        emptyText={stepsDashboard.noHistory}
        accessibleSummary={
          hasData
            ? fill(stepsDashboard.chartSummary, {
                total: formatNumber(total),
                average: formatNumber(average),
                coverage,
              })
            : stepsDashboard.noHistory
        }
        footer={
          <Stack gap={space.xs}>
            <Txt variant="bodySm" weight="medium">
              {coverage}
            </Txt>
            <Txt variant="caption" tone="muted">
              {stepsDashboard.missingNote}
            </Txt>
            <Txt variant="caption" tone="muted">
              {hasData ? stepsDashboard.chartLegend : stepsDashboard.noHistoryBody}
            </Txt>
            {hasData ? null : (
              <Button
                variant="secondary"
                label={stepsDashboard.sourceSettings}
                onPress={() => router.push('/settings/health')}
              />
            )}
          </Stack>
        }
      >
        <BarChart
          height={180}
          direction="ltr"
          referenceValue={stepsTarget}
          data={days.map(({ date, value }) => ({
            key: date,
            label: barDate(date, days.length),
            value,
            emphasis: date === today,
          }))}
        />
      </ChartFrame>
    </Card>
  );
}
