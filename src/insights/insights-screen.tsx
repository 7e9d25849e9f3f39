import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { he } from '@/i18n/he';
import { AppHeader } from '@/screen/headers';
import { MissingData } from '@/screen/missing-data';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import {
  Banner,
  Deferred,
  InsightsIcon,
  PageIntro,
  Screen,
  Segmented,
  Stack,
  space,
  useTheme,
} from '@/ui';
import { ComparisonSection } from './comparison-section';
import { HabitsSection } from './habits-section';
import { LabSection } from './lab-section';
import { LeadCard } from './lead-card';
import { NextSteps } from './next-steps';
import type { WindowSize } from './periods';
import { type InsightsData, readInsights } from './read-insights';
import { ReferenceSection } from './reference-section';
import { SummaryCard } from './summary-card';

const SIZES = { week: 7, month: 30 } as const;

/** Compares the last complete days with the period before, with suggestions and details. */
export function InsightsScreen() {
  const { common, insights } = he;
  const { colors } = useTheme();
  const [period, setPeriod] = useState<keyof typeof SIZES>('week');
  return (
    <Screen bottomInset={70}>
      <AppHeader />
      <PageIntro
        title={insights.title}
        subtitle={insights.subtitle}
        icon={<InsightsIcon color={colors.action} />}
      />
      <Stack gap={space.lg}>
        <Segmented
          options={[
            { value: 'week', label: common.week },
            { value: 'month', label: common.month },
          ]}
          value={period}
          onChange={setPeriod}
          accessibilityLabel={insights.period}
        />
        <Period size={SIZES[period]} />
      </Stack>
    </Screen>
  );
}

function usePeriod(size: WindowSize) {
  const app = useApp();
  const { store, session, profile, today, timeZone, version, stepsTarget, plannedWorkoutId } = app;
  return useAsyncData<InsightsData>(
    () =>
      readInsights(store, session.ownerId, today, size, {
        profile,
        stepsTarget,
        workoutId: plannedWorkoutId,
        timeZone,
        now: new Date(),
      }),
    [today, timeZone, size],
    { refreshOn: [version, stepsTarget, plannedWorkoutId] },
  );
}

function Period({ size }: { size: WindowSize }) {
  const { insights, uiJournal } = he;
  const { height } = useWindowDimensions();
  const reading = usePeriod(size);
  const { data, error } = reading;
  const [referencesAt, setReferencesAt] = useState<Date | null>(null);
  if (data && !error) {
    return (
      <Stack gap={space.xxl}>
        <LeadCard data={data} />
        <NextSteps data={data} />
        <Deferred>
          <ComparisonSection data={data} />
          <HabitsSection habits={data.habits} />
          <SummaryCard periods={data.periods} scores={data.weekScores} />
          <ReferenceSection openedAt={referencesAt} onToggle={setReferencesAt} />
          <LabSection trends={data.labTrends} />
          <Banner tone="neutral" title={insights.noCorrelationClaim} />
        </Deferred>
      </Stack>
    );
  }
  // As high as the window, so that the scroll position is kept while another period loads.
  return (
    <View style={{ minHeight: height }}>
      <MissingData reading={reading} title={uiJournal.loadFailed} body={uiJournal.loadFailedBody} />
    </View>
  );
}
