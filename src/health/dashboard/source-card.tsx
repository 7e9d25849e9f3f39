import { useRouter } from 'expo-router';
import { formatClock, formatDate, ltr } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { dateKeyOf, minuteOfDayInZone } from '@/store/days';
import { Badge, Banner, Button, Card, Row, Stack, space, Txt } from '@/ui';
import type { StepHistory } from '../step-history';
import type { StepsRefresh } from './use-steps-refresh';

function useSourceNote(): string | undefined {
  const { healthStatus, stepSource, strings } = useApp();
  if (stepSource.foregroundOnly) return strings.today.stepsForegroundOnlyBody;
  const notes = new Map(Object.entries(strings.health.status));
  return notes.get(healthStatus?.noteKey.replace('health.status.', '') ?? '');
}

type SourceCardProps = { history: StepHistory | null; refresh: StepsRefresh };

/** Where the numbers come from, and how new they are. */
export function SourceCard({ history, refresh }: SourceCardProps) {
  const { healthStatus, strings, timeZone } = useApp();
  const { common, stepsDashboard } = strings;
  const router = useRouter();
  const note = useSourceNote();

  const whenUpdated = (instant: string) => {
    const time = new Date(instant);
    const day = formatDate(dateKeyOf(time, timeZone));
    return ltr(`${day} ${formatClock(minuteOfDayInZone(time, timeZone))}`);
  };
  return (
    <Card>
      <Stack>
        <Row justify="space-between" align="flex-start">
          <Txt variant="h3" weight="bold" style={{ flex: 1 }}>
            {stepsDashboard.source}
          </Txt>
          {healthStatus?.isLiveConnection ? (
            <Badge tone="success" label={stepsDashboard.sourceReady} />
          ) : (
            <Badge tone="warning" label={stepsDashboard.sourceNeedsCheck} />
          )}
        </Row>
        <Stack gap={space.xs}>
          <Txt weight="medium">{history?.sources.join(', ') || stepsDashboard.sourceMissing}</Txt>
          <Txt variant="bodySm" tone="muted">
            {`${stepsDashboard.lastUpdate}: ${
              history?.latestSyncAt ? whenUpdated(history.latestSyncAt) : common.noData
            }`}
          </Txt>
          {note ? (
            <Txt variant="caption" tone="muted">
              {note}
            </Txt>
          ) : null}
        </Stack>
        {refresh.failed ? <Banner tone="warning" title={stepsDashboard.refreshFailed} /> : null}
        <Button
          variant="secondary"
          label={stepsDashboard.refresh}
          loading={refresh.refreshing}
          onPress={refresh.refresh}
        />
        <Button
          variant="ghost"
          label={stepsDashboard.sourceSettings}
          onPress={() => router.push('/settings/health')}
        />
      </Stack>
    </Card>
  );
}
