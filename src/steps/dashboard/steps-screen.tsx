import { useState } from 'react';
import { useSession } from '@/auth/use-session';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { MissingData } from '@/screen/missing-data';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import {
  AdaptiveGrid,
  type Period,
  PeriodChoice,
  Screen,
  SectionHeader,
  Stack,
  StateView,
  space,
} from '@/ui';
import { type OwnerCheckInput, readStepHistory, stepHistoryOwner } from '../step-history';
import { GoalCard } from './goal-card';
import { HistoryChart } from './history-chart';
import { StepsNotificationCard } from './notification-card';
import { PeriodMetrics } from './period-metrics';
import { SourceCard } from './source-card';
import { DayList, WeekList } from './step-lists';
import { TodayCard } from './today-card';
import { WeekCard } from './week-card';

export function StepsScreen() {
  const { profile, ready, session } = useApp();
  const { status, user } = useSession();
  const { title, subtitle, ownDataOnly } = he.stepsDashboard;
  const owner: OwnerCheckInput = {
    ready,
    status,
    ownerId: session.ownerId,
    accountOwnerId: user?.id,
    profileOwnerId: profile?.ownerId,
  };
  return (
    <Screen>
      <SubScreenHeader title={title} subtitle={subtitle} />
      {stepHistoryOwner(owner) ? (
        <Dashboard owner={owner} />
      ) : (
        <StateView state="loading" title={ownDataOnly} />
      )}
    </Screen>
  );
}

function Dashboard({ owner }: { owner: OwnerCheckInput }) {
  const app = useApp();
  const { healthStatus, store, today, timeZone, stepsTarget, version } = app;
  const { stepsDashboard } = he;
  const [period, setPeriod] = useState<Period>(7);
  const reading = useAsyncData(
    () => readStepHistory(store, owner, today, period, timeZone, stepsTarget),
    [],
    { refreshOn: [period, today, timeZone, stepsTarget, version] },
  );
  const imported = useAsyncData(() => app.syncHealth(), [], { refreshOn: [useFocusCount()] });
  const { data, error } = reading;
  if (!data && !error) return <MissingData reading={reading} />;
  const history = error ? null : data;
  const needsSource = healthStatus !== null && !healthStatus.isLiveConnection;
  return (
    <Stack gap={space.lg}>
      <TodayCard history={data} />
      {/* Without a connected source, the notification would stay empty. */}
      {needsSource ? null : <StepsNotificationCard />}
      {history ? <WeekCard history={history} /> : null}
      <Stack gap={space.sm}>
        <SectionHeader title={stepsDashboard.history} />
        <PeriodChoice
          accessibilityLabel={stepsDashboard.period}
          value={period}
          onChange={setPeriod}
        />
      </Stack>
      {history ? (
        <>
          <HistoryChart history={history} />
          <PeriodMetrics history={history} />
          <WeekList history={history} />
          <DayList history={history} />
        </>
      ) : (
        <MissingData reading={reading} title={stepsDashboard.loadFailed} />
      )}
      <AdaptiveGrid minItemWidth={320}>
        <SourceCard history={data} imported={imported} />
        <GoalCard />
      </AdaptiveGrid>
    </Stack>
  );
}
