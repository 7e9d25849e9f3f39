import { useRouter } from 'expo-router';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { isSourceUnavailable } from '@/permissions/screen/steps-connection';
import { stepSourceNote } from '@/permissions/step-source-presentation';
import { useApp } from '@/screen/use-app';
import type { DailyStepsEntry } from '@/store/health-samples';
import { Badge, Banner, Button, Card, ListRow, LockIcon, Row, Stack, space, Txt } from '@/ui';

/** Shows whether the source is connected, and how to connect it if it is not. */
export function SourceState({ today }: { today: DailyStepsEntry | null }) {
  const { session, healthStatus, stepSource } = useApp();
  const { health } = he;
  const note = stepSourceNote(healthStatus);
  if (healthStatus?.availability === 'demo') {
    return <Banner tone="demo" title={health.demoAdapter} body={health.demoAdapterBody} />;
  }
  return (
    <Stack gap={space.lg}>
      {healthStatus?.isLiveConnection ? (
        <Banner tone="success" isLive={false} title={health.connected} body={note} />
      ) : (
        <Banner title={health.sensorTitle} body={note} />
      )}
      {session.isDemo ? null : stepSource.supported ? <CounterCard today={today} /> : <Connect />}
    </Stack>
  );
}

function Connect() {
  const { healthStatus, chosenStepSource } = useApp();
  const { health } = he;
  if (!healthStatus) return null;
  if (isSourceUnavailable(healthStatus)) {
    const { unavailableTitle, unavailableBody } = chosenStepSource.texts;
    return <Banner tone="warning" title={unavailableTitle} body={unavailableBody} />;
  }
  return (
    <Card>
      <Stack>
        <Row gap={space.md}>
          <LockIcon size={22} />
          <Txt weight="bold" style={{ flex: 1 }}>
            {health.connectTitle}
          </Txt>
        </Row>
        <Txt variant="bodySm">{health.connectBody}</Txt>
        <Txt variant="caption" tone="muted">
          {health.permissionExplain}
        </Txt>
        <PermissionsButton variant="primary" />
      </Stack>
    </Card>
  );
}

/** State of live counting. */
function CounterCard({ today }: { today: DailyStepsEntry | null }) {
  const { running, hasSignal } = useApp().stepSource;
  const { common, health } = he;
  const badge = hasSignal ? (
    <Badge tone="success" label={he.today.stepsCounting} />
  ) : (
    <Badge label={he.today.stepsWaiting} />
  );
  return (
    <Card>
      <Row justify="space-between">
        <Txt weight="bold" style={{ flex: 1 }}>
          {health.sensorTitle}
        </Txt>
        {running ? badge : <Badge tone="warning" label={health.notConnected} />}
      </Row>
      <ListRow
        title={health.countedToday}
        trailing={<Txt weight="bold">{today ? formatNumber(today.value) : common.noData}</Txt>}
      />
      {running ? null : <PermissionsButton variant="accent" />}
    </Card>
  );
}

function PermissionsButton({ variant }: { variant: 'primary' | 'accent' }) {
  const router = useRouter();
  return (
    <Button
      variant={variant}
      label={he.permissionsHub.title}
      onPress={() => router.push('/settings/permissions')}
    />
  );
}
