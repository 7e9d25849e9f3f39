import { he } from '@/i18n/he';
import { Stack } from '@/ui';
import { HistoryChart } from './history-chart';
import { ObservedHistoryFigures, SleepHistoryFigures } from './history-figures';
import type { HistoryPeriod } from './history-summary';
import type { DeferredSleepHistory } from './sleep-history';

type HistoryViewProps = {
  history: DeferredSleepHistory;
  period: HistoryPeriod;
};

/** The figures and charts of one period. */
export function HistoryView({ history, period }: HistoryViewProps) {
  const { sleep } = he;
  return (
    <Stack>
      <ObservedHistoryFigures history={history} />
      <HistoryChart
        title={sleep.historyTrackingTrendTitle}
        note={sleep.historyTrackingTrendNote}
        bars={history.trackingTrend.map((bar) => ({ ...bar, hours: bar.averageTrackingHours }))}
        period={period}
      />
      <SleepHistoryFigures history={history} />
      {history.historySummary.analyzableNights > 0 ? (
        <HistoryChart
          title={period === 7 ? sleep.trendTitle : sleep.trendMonthTitle}
          note={period === 7 ? sleep.missingDayNote : sleep.historyTrendNote}
          bars={history.sleepTrend.map((bar) => ({ ...bar, hours: bar.averageHours }))}
          period={period}
        />
      ) : null}
    </Stack>
  );
}
