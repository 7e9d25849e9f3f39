import { useReducer, useState } from 'react';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { MissingData } from '@/screen/missing-data';
import { useApp } from '@/screen/use-app';
import { useOpenOwn } from '@/screen/use-open-own';
import type { DateKey } from '@/store/days';
import { Chip, Row, Screen, Stack, StateView, space } from '@/ui';
import { Dashboard } from './dashboard';
import { useScreenTimeHistory } from './use-screen-time-history';

/** The phone's screen time by day, hour and application. It is the same for every account. */
export function ScreenTimeScreen() {
  const { today } = useApp();
  const { screenTime } = he;
  const [period, setPeriod] = useState<7 | 30>(7);
  const [choice, choose] = useState<{ today: DateKey; date: DateKey } | null>(null);
  const [periodPresses, countPeriodPress] = useReducer((count: number) => count + 1, 0);
  const reading = useScreenTimeHistory(period);
  // At midnight, the selection returns to today.
  const selected = choice?.today === today ? choice.date : today;

  const changePeriod = (days: 7 | 30) => {
    setPeriod(days);
    choose(null);
    countPeriodPress();
  };
  return (
    <Screen maxWidth={900}>
      <SubScreenHeader title={screenTime.title} subtitle={screenTime.subtitle} />
      <Stack gap={space.lg}>
        <Row wrap>
          <Chip
            label={screenTime.period7}
            selected={period === 7}
            onPress={() => changePeriod(7)}
          />
          <Chip
            label={screenTime.period30}
            selected={period === 30}
            onPress={() => changePeriod(30)}
          />
        </Row>
        <Content
          // A pressed period begins anew, also when it is the one that is shown.
          key={periodPresses}
          reading={reading}
          selected={selected}
          onSelect={(date) => choose({ today, date })}
        />
      </Stack>
    </Screen>
  );
}

type ContentProps = {
  reading: ReturnType<typeof useScreenTimeHistory>;
  selected: DateKey;
  onSelect: (date: DateKey) => void;
};

function Content({ reading, selected, onSelect }: ContentProps) {
  const { screenTime } = he;
  const { data: history, error, loading, reload } = reading;
  const openOwn = useOpenOwn();
  const openPermissions = () => openOwn('/settings/permissions?focus=screenTime');

  if (error || !history) return <MissingData reading={reading} title={screenTime.loadFailed} />;
  // The permission is the same for all days.
  const status = history.days[0]?.status;
  if (status === 'permission-required') {
    return (
      <StateView
        state="permission"
        title={screenTime.permissionTitle}
        body={screenTime.permissionBody}
        actionLabel={screenTime.permissionsAction}
        onAction={openPermissions}
      />
    );
  }
  if (status === 'unavailable') {
    return (
      <StateView
        state="empty"
        title={screenTime.androidUnavailableTitle}
        body={screenTime.androidUnavailableBody}
        actionLabel={screenTime.permissionsAction}
        onAction={openPermissions}
      />
    );
  }
  return (
    <Dashboard
      history={history}
      loading={loading}
      reload={reload}
      selected={selected}
      onSelect={onSelect}
    />
  );
}
