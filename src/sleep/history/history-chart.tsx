import { fill } from '@/i18n/fill';
import { formatNumber, weekdayShort } from '@/i18n/format';
import { he } from '@/i18n/he';
import type { DateKey } from '@/store/days';
import { BarChart, Card, ChartFrame, Txt } from '@/ui';
import type { HistoryPeriod } from './history-summary';

type HistoryChartProps = {
  title: string;
  note: string;
  /** The newest first; `hours` is null for a day or week without data. */
  bars: readonly { key: string; to: DateKey; hours: number | null }[];
  period: HistoryPeriod;
};

export function HistoryChart({ title, note, bars, period }: HistoryChartProps) {
  const { common, sleep } = he;
  const data = bars.map(({ key, to, hours }, index) => ({
    key,
    label:
      period === 7
        ? weekdayShort(to)
        : fill(sleep.trendWeekNumber, { number: formatNumber(index + 1) }),
    value: hours,
    emphasis: index === 0,
  }));
  const nothing = period === 7 ? common.noData : sleep.historyNoAverage;
  const summary = data.map(({ label, value }) =>
    value === null
      ? `${label} ${nothing}`
      : `${label} ${formatNumber(value, 1)} ${sleep.trendUnit}`,
  );
  return (
    <Card>
      <ChartFrame
        title={title}
        unit={sleep.trendUnit}
        period={period === 7 ? sleep.historyWeek : sleep.historyMonth}
        accessibleSummary={summary.join(', ')}
        hasData={data.some(({ value }) => value !== null)}
        emptyText={sleep.noNightTitle}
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
