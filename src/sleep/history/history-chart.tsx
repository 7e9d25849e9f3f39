import { fill } from '@/i18n/fill';
import { formatNumber, weekdayShort } from '@/i18n/format';
import type { Strings } from '@/i18n/he';
import type { DateKey } from '@/store/days';
import { BarChart, Card, ChartFrame, Txt } from '@/ui';
import type { HistoryPeriod } from './history-summary';

type HistoryChartProps = {
  title: string;
  note: string;
  /** The newest first; null is a day or week that tells nothing. */
  bars: readonly { key: string; to: DateKey; hours: number | null }[];
  period: HistoryPeriod;
  strings: Strings['sleep'];
};

export function HistoryChart({ title, note, bars, period, strings }: HistoryChartProps) {
  const data = bars.map(({ key, to, hours }, index) => ({
    key,
    label:
      period === 7
        ? weekdayShort(to)
        : fill(strings.trendWeekNumber, { number: formatNumber(index + 1) }),
    value: hours,
    emphasis: index === 0,
  }));
  const spoken = data.map(({ label, value }) =>
    value === null
      ? `${label} ${strings.historyNoAverage}`
      : `${label} ${formatNumber(value, 1)} ${strings.trendUnit}`,
  );
  return (
    <Card>
      <ChartFrame
        title={title}
        unit={strings.trendUnit}
        period={period === 7 ? strings.historyWeek : strings.historyMonth}
        accessibleSummary={spoken.join(', ')}
        hasData={data.some(({ value }) => value !== null)}
        emptyText={strings.noNightTitle}
        footer={
          <Txt variant="caption" tone="muted">
            {note}
          </Txt>
        }
      >
        <BarChart data={data} />
      </ChartFrame>
    </Card>
  );
}
