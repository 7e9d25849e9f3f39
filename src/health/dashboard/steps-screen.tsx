import { useState } from 'react';
import { SubScreenHeader } from '@/shell/headers';
import { useApp } from '@/shell/use-app';
import { AdaptiveGrid, Screen, SectionHeader, Stack, StateView, space } from '@/ui';
import { GoalCard } from './goal-card';
import { HistoryChart } from './history-chart';
import { NotificationCard } from './notification-card';
import { type Period, PeriodChoice } from './period-choice';
import { PeriodMetrics } from './period-metrics';
import { SourceCard } from './source-card';
import { DayList, WeekList } from './step-lists';
import { TodayCard } from './today-card';
import { useHistoryOwner } from './use-history-owner';
import { useStepHistory } from './use-step-history';
import { useStepsRefresh } from './use-steps-refresh';
import { WeekCard } from './week-card';

export function StepsScreen() {
  const { title, subtitle, ownDataOnly } = useApp().strings.stepsDashboard;
  const { ownerId, currentOwner } = useHistoryOwner();
  return (
    <Screen>
      <SubScreenHeader title={title} subtitle={subtitle} />
      {ownerId ? (
        // With another owner everything begins anew, so that nobody sees what somebody else did.
        <Dashboard key={ownerId} ownerId={ownerId} currentOwner={currentOwner} />
      ) : (
        <StateView state="loading" title={ownDataOnly} />
      )}
    </Screen>
  );
}

type DashboardProps = { ownerId: string; currentOwner: () => string | null };

function Dashboard({ ownerId, currentOwner }: DashboardProps) {
  const { common, states, stepsDashboard } = useApp().strings;
  const [period, setPeriod] = useState<Period>(7);
  const { reading, reload } = useStepHistory(period);
  const refresh = useStepsRefresh(reload);
  if (reading === 'none yet') return <StateView state="loading" title={states.loadingTitle} />;
  const history = reading === 'failed' ? null : reading;
  return (
    <Stack gap={space.lg}>
      <TodayCard history={history} />
      <NotificationCard isStillOwner={() => currentOwner() === ownerId} />
      {history ? <WeekCard history={history} /> : null}
      <Stack gap={space.sm}>
        <SectionHeader title={stepsDashboard.history} />
        <PeriodChoice value={period} onChange={setPeriod} />
      </Stack>
      {history ? (
        <>
          <HistoryChart history={history} />
          <PeriodMetrics history={history} />
          <WeekList history={history} />
          <DayList history={history} />
        </>
      ) : (
        <StateView
          state="error"
          title={stepsDashboard.loadFailed}
          actionLabel={common.retry}
          onAction={reload}
        />
      )}
      <AdaptiveGrid minItemWidth={320}>
        <SourceCard history={history} refresh={refresh} />
        <GoalCard ownerId={ownerId} currentOwner={currentOwner} />
      </AdaptiveGrid>
    </Stack>
  );
}
