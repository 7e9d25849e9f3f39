import { useReducer } from 'react';
import { fill } from '@/i18n/fill';
import { formatScreenTimeDuration } from '@/i18n/format';
import { he } from '@/i18n/he';
import type { DateKey } from '@/store/days';
import { AdaptiveGrid, Button, MetricCard, Stack, StateView, space, Txt } from '@/ui';
import type { ScreenTimeHistory } from '../screen-time-day';
import { AppsCard } from './apps-card';
import { DayPicker } from './day-picker';
import { DaysChart } from './days-chart';
import { HourlyCard } from './hourly-card';
import { ObservationsCard } from './observations-card';
import { SelectedDayCard } from './selected-day-card';

type DashboardProps = {
  history: ScreenTimeHistory;
  loading: boolean;
  reload: () => void;
  selected: DateKey;
  onSelect: (date: DateKey) => void;
};

export function Dashboard({ history, loading, reload, selected, onSelect }: DashboardProps) {
  const { screenTime } = he;
  const day = history.days.find(({ date }) => date === selected);
  const { averageMinutes, totalMinutes, measuredDays, days } = history;
  const coverage = fill(screenTime.coverage, { measured: measuredDays, total: days.length });
  const [choices, countChoice] = useReducer((count: number) => count + 1, 0);
  const select = (date: DateKey) => {
    onSelect(date);
    countChoice();
  };
  // Choosing a day begins its cards anew, also when it is the one that is shown.
  const shown = `${selected} ${choices}`;
  return (
    <Stack gap={space.lg}>
      <DayPicker days={days} selected={selected} onSelect={select} />
      {day ? <SelectedDayCard day={day} /> : null}
      {day?.status === 'ready' ? <AppsCard key={shown} day={day} /> : null}
      {day?.status === 'error' ? (
        <StateView
          state="error"
          title={screenTime.loadFailed}
          actionLabel={screenTime.refresh}
          onAction={reload}
        />
      ) : null}
      {day?.status === 'no-data' ? (
        <StateView
          state="empty"
          title={screenTime.noDataTitle}
          body={screenTime.noDataBody}
          actionLabel={screenTime.refresh}
          onAction={reload}
        />
      ) : null}
      <Stack gap={space.sm}>
        <AdaptiveGrid minItemWidth={230} gap={space.md}>
          <MetricCard
            label={screenTime.average}
            value={averageMinutes === null ? null : formatScreenTimeDuration(averageMinutes)}
          />
          <MetricCard
            label={screenTime.totalPeriod}
            value={totalMinutes === null ? null : formatScreenTimeDuration(totalMinutes)}
          />
        </AdaptiveGrid>
        <Txt variant="caption" tone="muted">
          {`${coverage}. ${screenTime.measuredOnly}`}
        </Txt>
      </Stack>
      <DaysChart history={history} selected={selected} coverage={coverage} />
      {day?.status === 'ready' ? (
        <>
          <HourlyCard key={shown} day={day} />
          <ObservationsCard day={day} />
        </>
      ) : null}
      <Txt variant="caption" tone="muted">
        {screenTime.privacyNote}
      </Txt>
      <Button variant="secondary" label={screenTime.refresh} loading={loading} onPress={reload} />
    </Stack>
  );
}
