import { useRouter } from 'expo-router';
import { formatDate, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { stepSourceNote } from '@/permissions/step-source-presentation';
import { useApp } from '@/screen/use-app';
import type { AsyncDataState } from '@/screen/use-async-data';
import { useFormatClock } from '@/screen/use-format-clock';
import { dateKeyOf } from '@/store/days';
import { Badge, Banner, Button, Card, Row, Stack, space, Txt } from '@/ui';
import type { StepHistory } from '../step-history';

function useLastUpdate(history: StepHistory | null): string {
  const { healthStatus, timeZone } = useApp();
  const clock = useFormatClock();
  // An import without new steps is not stored in the history.
  const latest = [healthStatus?.lastSyncAt ?? '', history?.latestSyncAt ?? ''].sort().at(-1);
  if (!latest) return he.common.noData;
  return ltr(`${formatDate(dateKeyOf(new Date(latest), timeZone))} ${clock(latest)}`);
}

type SourceCardProps = {
  history: StepHistory | null;
  /** The import on opening the screen; its result is false if it failed. */
  imported: AsyncDataState<boolean>;
};

/** The source of the steps, the time of the last update, and a button to import again. */
export function SourceCard({ history, imported }: SourceCardProps) {
  const { healthStatus, stepSource } = useApp();
  const { stepsDashboard, today } = he;
  const router = useRouter();
  const note = stepSource.foregroundOnly
    ? today.stepsForegroundOnlyBody
    : stepSourceNote(healthStatus);
  const lastUpdate = useLastUpdate(history);
  const isLive = healthStatus?.isLiveConnection === true;
  return (
    <Card>
      <Stack>
        <Row justify="space-between" align="flex-start">
          <Txt variant="h3" weight="bold" style={{ flex: 1 }}>
            {stepsDashboard.source}
          </Txt>
          {isLive ? (
            <Badge tone="success" label={stepsDashboard.sourceReady} />
          ) : (
            <Badge tone="warning" label={stepsDashboard.sourceNeedsCheck} />
          )}
        </Row>
        <Stack gap={space.xs}>
          <Txt weight="medium">{history?.sources.join(', ') || stepsDashboard.sourceMissing}</Txt>
          <Txt variant="bodySm" tone="muted">
            {`${stepsDashboard.lastUpdate}: ${lastUpdate}`}
          </Txt>
          {note ? (
            <Txt variant="caption" tone="muted">
              {note}
            </Txt>
          ) : null}
        </Stack>
        {imported.data === false ? (
          <Banner tone="warning" title={stepsDashboard.refreshFailed} />
        ) : null}
        <Button
          variant="secondary"
          label={stepsDashboard.refresh}
          loading={imported.loading}
          onPress={imported.reload}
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
