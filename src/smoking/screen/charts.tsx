import { formatClock, formatDate, formatNumber, weekdayShort } from '@/i18n/format';
import { he } from '@/i18n/he';
import { BarChart, Card, ChartFrame } from '@/ui';
import type { SmokingHistory } from '../smoking-history';

type ChartProps = { history: SmokingHistory; period: string };

export function DaysChart({ history, period }: ChartProps) {
  const { smoking } = he;
  const { days, knownDays } = history.summary;
  const nameOf = days.length === 7 ? weekdayShort : formatDate;
  const counts = days.flatMap(({ date, count, known }) =>
    known ? [`${nameOf(date)} ${formatNumber(count)}`] : [],
  );
  return (
    <Card>
      <ChartFrame
        title={smoking.historyTitle}
        unit={smoking.todayUnit}
        period={period}
        accessibleSummary={counts.join(', ')}
        hasData={knownDays > 0}
        emptyText={smoking.emptyTitle}
      >
        <BarChart
          data={days.map(({ date, count, known }) => ({
            key: date,
            label: days.length === 7 ? weekdayShort(date) : date.slice(-2),
            value: known ? count : null,
            emphasis: date === history.today,
          }))}
        />
      </ChartFrame>
    </Card>
  );
}

export function HoursChart({ summary }: Pick<SmokingHistory, 'summary'>) {
  const { smoking } = he;
  const { byHour, peakHours, total } = summary;
  const counts = byHour.flatMap(({ hour, count }) =>
    count > 0 ? [`${formatClock(hour * 60)} ${formatNumber(count)}`] : [],
  );
  return (
    <Card>
      <ChartFrame
        title={smoking.byHourTitle}
        unit={smoking.todayUnit}
        period={smoking.byHourBody}
        accessibleSummary={counts.join(', ')}
        hasData={total > 0}
        emptyText={smoking.emptyTitle}
      >
        <BarChart
          data={byHour.map(({ hour, count }) => ({
            key: String(hour),
            label: String(hour),
            value: count,
            emphasis: peakHours.includes(hour),
          }))}
        />
      </ChartFrame>
    </Card>
  );
}
