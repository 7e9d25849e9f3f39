import { useEffect, useState } from 'react';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { MissingData } from '@/screen/missing-data';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { Card, Screen, Stack, space, Txt } from '@/ui';
import { EnergyCard } from './energy-card';
import { LatestWeight } from './latest-weight';
import { type Period, PeriodChips } from './period-chips';
import { TrendCard } from './trend-card';
import { WeightEntry } from './weight-entry';
import { WeightHistory } from './weight-history';
import { loadWeightTimeline } from './weight-timeline';

const MAX_WIDTH = 760;
/** Enough for the first render. The rest is read afterwards. */
const FIRST_READ = 100;

export function WeightScreen() {
  const { profile, session, store, timeZone, version } = useApp();
  const { weightTracking } = he;
  const [last, setLast] = useState<number | undefined>(FIRST_READ);
  const reading = useAsyncData(
    () => loadWeightTimeline(store, session.ownerId, profile, timeZone, last),
    [],
    { refreshOn: [version, timeZone, profile?.weightKg, profile?.weightMeasuredAt, last] },
  );
  const { data, error } = reading;
  const isShown = data !== null;
  useEffect(() => {
    if (isShown) setLast(undefined);
  }, [isShown]);
  const [period, setPeriod] = useState<Period>(30);
  return (
    <Screen maxWidth={MAX_WIDTH}>
      <SubScreenHeader title={weightTracking.title} subtitle={weightTracking.subtitle} />
      <Stack gap={space.lg}>
        <LatestWeight timeline={data} />
        <Card>
          <Stack>
            <Txt variant="h3" weight="bold">
              {weightTracking.addTitle}
            </Txt>
            <WeightEntry />
          </Stack>
        </Card>
        <PeriodChips period={period} onPeriod={setPeriod} />
        {data && !error ? (
          <>
            <TrendCard timeline={data} period={period} />
            <WeightHistory timeline={data} />
          </>
        ) : (
          <MissingData reading={reading} />
        )}
        {data || error ? (
          <>
            <EnergyCard />
            <Txt variant="caption" tone="muted">
              {weightTracking.privateNote}
            </Txt>
          </>
        ) : null}
      </Stack>
    </Screen>
  );
}
