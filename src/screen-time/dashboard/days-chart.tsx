import { fill } from '@/i18n/fill';
import { formatDateRange, formatScreenTimeDuration } from '@/i18n/format';
import { he } from '@/i18n/he';
import { barDate } from '@/screen/axis-dates';
import type { DateKey } from '@/store/days';
import { BarChart, Card, ChartFrame, useTheme } from '@/ui';
import type { ScreenTimeHistory } from '../screen-time-day';

type DaysChartProps = { history: ScreenTimeHistory; selected: DateKey; coverage: string };

export function DaysChart({ history, selected, coverage }: DaysChartProps) {
  const { common, screenTime } = he;
  const { colors } = useTheme();
  const { days, from, to, totalMinutes, averageMinutes } = history;
  const hasData = totalMinutes !== null && averageMinutes !== null;
  return (
    <Card>
      <ChartFrame
        title={screenTime.dayChart}
        period={formatDateRange(from, to)}
        unit={common.minutes}
        hasData={hasData}
        emptyText={screenTime.noDataTitle}
        accessibleSummary={
          hasData
            ? fill(screenTime.dayChartSummary, {
                total: formatScreenTimeDuration(totalMinutes),
                average: formatScreenTimeDuration(averageMinutes),
                coverage,
              })
            : screenTime.noDataTitle
        }
      >
        <BarChart
          height={190}
          data={days.map(({ date, totalMinutes: value }) => ({
            key: date,
            label: barDate(date, days.length),
            value,
            emphasis: date === selected,
            color: date === selected ? colors.action : colors.domainSleep,
          }))}
        />
      </ChartFrame>
    </Card>
  );
}
