import { useRouter } from 'expo-router';
import { fill } from '@/i18n/fill';
import { formatDateRange, formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { barDate } from '@/screen/axis-dates';
import { useApp } from '@/screen/use-app';
import { Badge, BarChart, Button, Card, ChartFrame, Metric, Stack, space, Txt } from '@/ui';
import type { InsightComparison } from './compare-periods';
import type { InsightDay } from './insight-days';
import { changeText, type Focus, measureTexts } from './measures';
import type { InsightPeriods } from './periods';

type ComparisonCardProps = {
  focus: Focus;
  periods: InsightPeriods;
  days: readonly InsightDay[];
  comparison: InsightComparison;
  /** A text above the chart. */
  highlight?: string | null;
  /** A badge below the chart. */
  badge?: string | null;
  note?: string;
};

/** Steps or sleep of the current period, compared with the previous one. */
export function ComparisonCard(props: ComparisonCardProps) {
  const { focus, periods, days, comparison, highlight, badge, note } = props;
  const router = useRouter();
  const texts = measureTexts(focus);
  const { currentAverage } = comparison;
  return (
    <Card>
      <Stack gap={space.lg}>
        <Metric
          label={texts.average}
          value={currentAverage === null ? he.common.noData : texts.format(currentAverage)}
        />
        <Comparison focus={focus} periods={periods} comparison={comparison} />
        {highlight ? <Txt variant="bodySm">{highlight}</Txt> : null}
        <PeriodChart focus={focus} periods={periods} days={days} comparison={comparison} />
        {badge ? <Badge tone="demo" label={badge} /> : null}
        {note ? (
          <Txt variant="caption" tone="muted">
            {note}
          </Txt>
        ) : null}
        <Button variant="secondary" label={texts.open} onPress={() => router.push(texts.href)} />
      </Stack>
    </Card>
  );
}

type ComparisonProps = Pick<ComparisonCardProps, 'focus' | 'periods' | 'comparison'>;

/** The change, the previous average, and the number of measured days. */
function Comparison({ focus, periods, comparison }: ComparisonProps) {
  const { common, insights } = he;
  const { format } = measureTexts(focus);
  const { previousAverage, currentCount, previousCount } = comparison;
  return (
    <Stack gap={space.xs}>
      <Txt weight="bold">{changeText(focus, comparison)}</Txt>
      <Txt variant="bodySm">
        {fill(insights.previousAverage, {
          value: previousAverage === null ? common.noData : format(previousAverage),
          range: formatDateRange(periods.previousFrom, periods.previousTo),
        })}
      </Txt>
      <Txt variant="bodySm" tone="muted">
        {fill(insights.periodCoverage, {
          current: currentCount,
          previous: previousCount,
          total: periods.currentDays.length,
        })}
      </Txt>
      <Txt variant="caption" tone="muted">
        {insights.missingIsNotZero}
      </Txt>
    </Stack>
  );
}

type PeriodChartProps = ComparisonProps & Pick<ComparisonCardProps, 'days'>;

function PeriodChart({ focus, periods, days, comparison }: PeriodChartProps) {
  const { stepsTarget } = useApp();
  const texts = measureTexts(focus);
  const { currentAverage, currentCount } = comparison;
  const hasGoal = focus === 'steps' && stepsTarget > 0;
  return (
    <ChartFrame
      title={texts.title}
      unit={texts.unit}
      period={formatDateRange(periods.from, periods.to)}
      hasData={currentAverage !== null}
      accessibleSummary={
        currentAverage === null
          ? he.a11y.noDataInChart
          : `${texts.average}: ${texts.format(currentAverage)}. ${texts.coverage}: ${currentCount}`
      }
    >
      <BarChart
        direction="ltr"
        referenceValue={hasGoal ? stepsTarget : null}
        referenceLabel={`${he.today.stepsGoal} ${formatNumber(stepsTarget)}`}
        data={days.map(({ date, value }) => ({
          key: date,
          label: barDate(date, days.length),
          value,
          emphasis: date === periods.to,
        }))}
      />
    </ChartFrame>
  );
}
