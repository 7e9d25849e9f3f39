import { useState } from 'react';
import { he } from '@/i18n/he';
import { NotificationCard } from '@/permissions/notification-card';
import { isSmoker } from '@/profile/smoking-status';
import { SubScreenHeader } from '@/screen/headers';
import { MissingData } from '@/screen/missing-data';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import {
  Banner,
  Deferred,
  type Period,
  PeriodChoice,
  Screen,
  SectionHeader,
  Stack,
  space,
  Txt,
} from '@/ui';
import { readSmokingHistory, type SmokingHistory } from '../smoking-history';
import { EarlierEntries, TodayEntries } from './entries';
import { Pattern } from './pattern';
import { TodayCard } from './today-card';

export function SmokingScreen() {
  const { session, store, today, timeZone, version } = useApp();
  const { smoking, states } = he;
  const [period, setPeriod] = useState<Period>(7);
  // The previous period stays on the page until the chosen one is read.
  const reading = useAsyncData(
    () => readSmokingHistory(store, session.ownerId, today, period, { timeZone }),
    [],
    { refreshOn: [period, today, timeZone, version, useFocusCount()] },
  );
  return (
    <Screen>
      <SubScreenHeader title={smoking.title} subtitle={smoking.subtitle} />
      {reading.data ? (
        <SmokingLog history={reading.data} period={period} onPeriod={setPeriod} />
      ) : (
        <MissingData reading={reading} body={states.errorBody} />
      )}
    </Screen>
  );
}

type SmokingLogProps = {
  history: SmokingHistory;
  period: Period;
  onPeriod: (period: Period) => void;
};

function SmokingLog({ history, period, onPeriod }: SmokingLogProps) {
  const { profile, settings, enableSmokingNotification } = useApp();
  const { smoking } = he;
  return (
    <Stack gap={space.lg}>
      <TodayCard history={history} />
      <TodayEntries rows={history.todayRows} />
      <Deferred>
        {isSmoker(profile) ? (
          <NotificationCard
            testID="smoking-notification"
            texts={smoking}
            notification={{
              isWanted: settings.notifications.smoking,
              onEnable: enableSmokingNotification,
              whenOn: { smoking: true },
              whenOff: { smoking: false },
            }}
          />
        ) : null}
        <Stack gap={space.sm}>
          <SectionHeader title={smoking.periodTitle} />
          <PeriodChoice
            accessibilityLabel={smoking.periodTitle}
            value={period}
            onChange={onPeriod}
          />
        </Stack>
        <EarlierEntries rows={history.rows.filter(({ date }) => date !== history.today)} />
        <Pattern history={history} />
        <Banner title={smoking.helpTitle} body={smoking.helpBody} />
        <Txt variant="caption" tone="muted">
          {smoking.privacyNote}
        </Txt>
      </Deferred>
    </Stack>
  );
}
