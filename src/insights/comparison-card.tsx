import { useRouter } from 'expo-router';
import { fill } from '@/i18n/fill';
import { formatDateRange, formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { barDate } from '@/screen/axis-dates';
import { useApp } from '@/screen/use-app';
import { BarChart, Button, Card, ChartFrame, Metric, Stack, space, Txt } from '@/ui';
import type { InsightComparison } from './compare-periods';
import type { Focus } from './focus';
import type { InsightDay } from './insight-days';
import { measureTexts } from './measures';
import type { InsightPeriods } from './periods';

type ComparisonCardProps = {
  focus: Focus;
  periods: InsightPeriods;
  days: readonly InsightDay[];
  comparison: InsightComparison;
  note: string | null;
  /** This one alone cannot be compared, which nothing has said yet. */
  isMissing: boolean;
};

export function ComparisonCard(props: ComparisonCardProps) {
  const { focus, periods, days, comparison, note, isMissing } = props;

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
        <Comparison focus={focus} periods={periods} comparison={comparison} isMissing={isMissing} />
        <PeriodChart focus={focus} periods={periods} days={days} comparison={comparison} />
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

/** What changed stands at the top of the screen; here is what it rests on. */
function Comparison({
  focus,
  periods,
  comparison,
  isMissing,
}: ComparisonProps & Pick<ComparisonCardProps, 'isMissing'>) {
  const { common, insights } = he;
  const { format } = measureTexts(focus);
  const { previousAverage, currentCount, previousCount } = comparison;
  // No line ends between two dates that belong together.
  const range = formatDateRange(periods.previousFrom, periods.previousTo).replace('–', '–\u2060');
  return (
    <Stack gap={space.xs}>
      {isMissing ? <Txt weight="bold">{insights.minimumComparison}</Txt> : null}
      <Txt variant="bodySm">
        {fill(insights.previousAverage, {
          value: previousAverage === null ? common.noData : format(previousAverage),
          range,
        })}
      </Txt>
      <Txt variant="bodySm" tone="muted">
        {fill(insights.periodCoverage, {
          current: currentCount,
          previous: previousCount,
          total: periods.currentDays.length,
        })}
      </Txt>
    </Stack>
  );
}

type PeriodChartProps = ComparisonProps & Pick<ComparisonCardProps, 'days'>;

function PeriodChart({ focus, periods, days, comparison }: PeriodChartProps) {
  const { stepsTarget, stepsTargetIsPersonal } = useApp();
  const goalName = stepsTargetIsPersonal ? he.today.stepsGoal : he.today.stepsGoalDefault;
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
        referenceLabel={`${goalName} ${formatNumber(stepsTarget)}`}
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
