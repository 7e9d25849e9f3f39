import { type ReactNode, useEffect, useState } from 'react';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { MissingData } from '@/screen/missing-data';
import { useApp } from '@/screen/use-app';
import { type AsyncDataState, useAsyncData } from '@/screen/use-async-data';
import { Card, Screen, Stack, space, Txt } from '@/ui';
import { EnergyCard } from './energy-card';
import { LatestWeight } from './latest-weight';
import { type Period, TrendSection } from './trend-section';
import { WeightEntry } from './weight-entry';
import { WeightHistory } from './weight-history';
import { WeightRemoval } from './weight-removal';
import { loadWeightTimeline, type WeightPoint } from './weight-timeline';

const WIDEST = 760;
/** Enough for the first view. Years of measurements are read once it is shown. */
const FIRST_READ = 100;

export function WeightScreen() {
  const { profile, session, store, timeZone, version } = useApp();
  const { weightTracking } = he;
  const [last, setLast] = useState<number | undefined>(FIRST_READ);
  const reading = useAsyncData(
    () => loadWeightTimeline(store, session.ownerId, profile, timeZone, last),
    [],
    [version, timeZone, profile?.weightKg, profile?.weightMeasuredAt, last],
  );
  const { data } = reading;
  const isShown = data !== null;
  useEffect(() => {
    if (isShown) setLast(undefined);
  }, [isShown]);
  const [isEditing, setEditing] = useState(false);
  // What was chosen is still chosen after the removal of a weight.
  const [period, setPeriod] = useState<Period>(30);
  return (
    // Another one for each view, so that each begins at its top.
    <Screen key={isEditing ? 'removal' : 'weight'} maxWidth={WIDEST}>
      <SubScreenHeader title={weightTracking.title} subtitle={weightTracking.subtitle} />
      {data && isEditing ? (
        <WeightRemoval timeline={data} onDone={() => setEditing(false)} />
      ) : (
        <Weight reading={reading}>
          <TrendSection timeline={data ?? []} period={period} onPeriod={setPeriod} />
          <WeightHistory timeline={data ?? []} onEdit={() => setEditing(true)} />
        </Weight>
      )}
    </Screen>
  );
}

type WeightProps = { reading: AsyncDataState<WeightPoint[]>; children: ReactNode };

function Weight({ reading, children }: WeightProps) {
  const { weightTracking } = he;
  const { data, error } = reading;
  return (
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
      {data && !error ? children : <MissingData reading={reading} />}
      {data || error ? (
        <>
          <EnergyCard />
          <Txt variant="caption" tone="muted">
            {weightTracking.privateNote}
          </Txt>
        </>
      ) : null}
    </Stack>
  );
}
