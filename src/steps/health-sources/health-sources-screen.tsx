import { View } from 'react-native';
import { counted } from '@/i18n/counted';
import { formatNumber, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import {
  AdaptiveGrid,
  Badge,
  Banner,
  Button,
  Card,
  Divider,
  ListRow,
  MetricCard,
  Screen,
  SectionHeader,
  Stack,
  space,
  Txt,
} from '@/ui';
import { ConnectionDetails } from './connection-details';
import { SourceChoice } from './source-choice';
import { SourceState } from './source-state';
import { type StepsWeek, useStepsWeek } from './use-steps-week';

/** Settings of the step source: which one, its connection, and what it counted. */
export function HealthSourcesScreen() {
  const { session } = useApp();
  const { health, uiSettings } = he;
  const week = useStepsWeek();
  const today = week?.today ?? null;
  return (
    <Screen>
      <SubScreenHeader title={health.title} subtitle={uiSettings.healthSubtitle} />
      <Stack gap={space.xxl}>
        {session.isDemo ? null : <SourceChoice />}
        <AdaptiveGrid minItemWidth={150} gap={space.md}>
          <MetricCard label={health.countedToday} value={today && formatNumber(today.value)} />
          <MetricCard label={health.duplicatesSkipped} value={week && formatNumber(week.skipped)} />
        </AdaptiveGrid>
        <SourceState today={today} />
        <ConnectionDetails />
        <IncludedSources today={today} skipped={week?.skipped ?? 0} />
        {week?.hasOverlap ? <Banner title={health.overlapTitle} body={health.overlapBody} /> : null}
        <Disconnect />
      </Stack>
    </Screen>
  );
}

function IncludedSources({ today, skipped }: Pick<StepsWeek, 'today' | 'skipped'>) {
  const { common, health, uiSettings } = he;
  const summary = today && [ltr(today.sources.join(', ')), counted(today.value, 'steps')];
  return (
    <View>
      <SectionHeader title={health.sourcesUsed} />
      <Card>
        <ListRow
          title={he.today.stepsCard}
          subtitle={summary?.join(' · ') ?? common.noData}
          trailing={
            today ? (
              <Badge tone="success" label={common.today} />
            ) : (
              <Badge tone="warning" label={common.pendingData} />
            )
          }
        />
        <Divider />
        <ListRow
          title={health.duplicatesSkipped}
          subtitle={uiSettings.duplicatesHint}
          trailing={<Txt weight="bold">{skipped}</Txt>}
        />
      </Card>
    </View>
  );
}

function Disconnect() {
  const { stopStepCounting } = useApp();
  const { health, uiSettings } = he;
  const stopping = useAction(stopStepCounting);
  return (
    <Card>
      <Stack>
        <Button variant="danger" label={health.disconnect} onPress={stopping.run} />
        {stopping.failure ? <Banner tone="warning" title={health.disconnectFailed} /> : null}
        <Txt variant="caption" tone="muted" align="center">
          {uiSettings.disconnectHint}
        </Txt>
      </Stack>
    </Card>
  );
}
