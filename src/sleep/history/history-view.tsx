import type { Strings } from '@/i18n/he';
import { Stack } from '@/ui';
import { HistoryChart } from './history-chart';
import { ObservedFigures, SleepFigures } from './history-figures';
import type { HistoryPeriod } from './history-summary';
import type { DeferredSleepHistory } from './sleep-history';

type HistoryViewProps = {
  history: DeferredSleepHistory;
  period: HistoryPeriod;
  strings: Strings['sleep'];
};

export function HistoryView({ history, period, strings }: HistoryViewProps) {
  return (
    <Stack>
      <ObservedFigures history={history} strings={strings} />
      <HistoryChart
        title={strings.historyTrackingTrendTitle}
        note={strings.historyTrackingTrendNote}
        bars={history.trackingTrend.map((bar) => ({ ...bar, hours: bar.averageTrackingHours }))}
        period={period}
        strings={strings}
      />
      <SleepFigures history={history} strings={strings} />
      {history.historySummary.analyzableNights > 0 ? (
        <HistoryChart
          title={period === 7 ? strings.trendTitle : strings.trendMonthTitle}
          note={period === 7 ? strings.missingDayNote : strings.historyTrendNote}
          bars={history.sleepTrend.map((bar) => ({ ...bar, hours: bar.averageHours }))}
          period={period}
          strings={strings}
        />
      ) : null}
    </Stack>
  );
}
