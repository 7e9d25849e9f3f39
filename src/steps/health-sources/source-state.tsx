import { useRouter } from 'expo-router';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { stepSourceNote } from '@/permissions/step-source-presentation';
import { useApp } from '@/screen/use-app';
import type { DailyStepsEntry } from '@/store/health-samples';
import { Badge, Banner, Button, Card, ListRow, LockIcon, Row, Stack, space, Txt } from '@/ui';

/** Whether the source delivers, and the way to make it. */
export function SourceState({ today }: { today: DailyStepsEntry | null }) {
  const { healthStatus, stepCounting } = useApp();
  const { health } = he;
  const note = stepSourceNote(healthStatus);
  return (
    <Stack gap={space.lg}>
      {healthStatus?.isLiveConnection ? (
        <Banner tone="success" title={health.connected} body={note} />
      ) : (
        <Banner title={health.sensorTitle} body={note} />
      )}
      {stepCounting.supported ? <CounterCard today={today} /> : <Connect />}
    </Stack>
  );
}

function Connect() {
  const { healthStatus, stepSource } = useApp();
  const { health } = he;
  if (!healthStatus) return null;
  const { availability } = healthStatus;
  if (availability !== 'provider-not-installed' && availability !== 'platform-unsupported') {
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
          <PermissionsButton isNeeded={!healthStatus.isLiveConnection} />
        </Stack>
      </Card>
    );
  }
  const { unavailableTitle, unavailableBody } = stepSource.texts;
  return <Banner tone="warning" title={unavailableTitle} body={unavailableBody} />;
}

/** The phone's own counter. */
function CounterCard({ today }: { today: DailyStepsEntry | null }) {
  const { stepCounting } = useApp();
  const { common, health } = he;
  const badge = stepCounting.hasSignal ? (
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
        {stepCounting.running ? badge : <Badge tone="warning" label={health.notConnected} />}
      </Row>
      <ListRow
        title={health.countedToday}
        trailing={<Txt weight="bold">{today ? formatNumber(today.value) : common.noData}</Txt>}
      />
      {stepCounting.running ? null : <PermissionsButton isNeeded />}
    </Card>
  );
}

function PermissionsButton({ isNeeded }: { isNeeded: boolean }) {
  const { permissionsHub } = he;
  const router = useRouter();
  return (
    <Button
      variant={isNeeded ? 'accent' : 'secondary'}
      label={permissionsHub.title}
      onPress={() => router.push('/settings/permissions')}
    />
  );
}
