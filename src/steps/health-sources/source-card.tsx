import { useRouter } from 'expo-router';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { permissionsFor } from '@/permissions/permissions-address';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useClock } from '@/screen/use-clock';
import type { DailyStepsEntry } from '@/store/health-samples';
import {
  Badge,
  Banner,
  Button,
  Card,
  Metric,
  Row,
  Stack,
  type StatusTone,
  StepsIcon,
  Txt,
} from '@/ui';

const UNAVAILABLE = ['provider-not-installed', 'platform-unsupported'];

/** The source that is read now, whether it delivers, and the one thing to do about it. */
export function SourceCard({ today }: { today: DailyStepsEntry | null }) {
  const { healthStatus, stepSource, stepCounting } = useApp();
  const { common, health } = he;
  const isConnected = stepCounting.running || healthStatus?.isLiveConnection === true;
  const isUnavailable = UNAVAILABLE.includes(healthStatus?.availability ?? '');
  const { name, unavailableTitle, unavailableBody } = stepSource.texts;
  return (
    <Card>
      <Stack>
        <Row wrap justify="space-between">
          <Txt variant="h3" weight="bold">
            {name}
          </Txt>
          <ConnectionBadge />
        </Row>
        <Metric
          icon={<StepsIcon />}
          label={health.countedToday}
          value={today ? formatNumber(today.value) : common.noData}
          caption={useLastRead(today)}
        />
        {isUnavailable ? (
          <Banner tone="warning" title={unavailableTitle} body={unavailableBody} />
        ) : null}
        {isConnected ? <Connected /> : <Connect isPossible={!isUnavailable} />}
      </Stack>
    </Card>
  );
}

function useLastRead(today: DailyStepsEntry | null): string | undefined {
  const { healthStatus } = useApp();
  const clock = useClock();
  const lastSyncAt = healthStatus?.lastSyncAt ?? today?.lastSyncAt;
  return lastSyncAt ? `${he.health.lastSync}: ${clock(lastSyncAt)}` : undefined;
}

function ConnectionBadge() {
  const { healthStatus, stepCounting } = useApp();
  const { health, today } = he;
  const badge = (): { label: string; tone: StatusTone } => {
    if (stepCounting.running) {
      return stepCounting.hasSignal
        ? { label: today.stepsCounting, tone: 'success' }
        : { label: today.stepsWaiting, tone: 'neutral' };
    }
    if (!healthStatus) return { label: today.stepsChecking, tone: 'neutral' };
    if (healthStatus.isLiveConnection) return { label: health.connected, tone: 'success' };
    if (UNAVAILABLE.includes(healthStatus.availability)) {
      return { label: health.notAvailable, tone: 'warning' };
    }
    return { label: health.notConnected, tone: 'warning' };
  };
  return <Badge {...badge()} />;
}

function Connect({ isPossible }: { isPossible: boolean }) {
  const router = useRouter();
  return (
    <Button
      variant={isPossible ? 'primary' : 'secondary'}
      label={he.permissionsHub.title}
      onPress={() => router.push(permissionsFor('steps'))}
    />
  );
}

function Connected() {
  const { syncHealth, stopStepCounting } = useApp();
  const { health, stepsDashboard, uiSettings } = he;
  const refreshing = useAction(() => syncHealth());
  const stopping = useAction(stopStepCounting);
  return (
    <>
      {refreshing.failure || refreshing.result === false ? (
        <Banner tone="warning" title={stepsDashboard.refreshFailed} />
      ) : null}
      <Button
        variant="secondary"
        label={uiSettings.refreshSources}
        loading={refreshing.running !== null}
        onPress={refreshing.run}
      />
      <Button
        variant="ghost"
        label={health.disconnect}
        accessibilityHint={uiSettings.disconnectHint}
        loading={stopping.running !== null}
        onPress={stopping.run}
      />
      {stopping.failure ? <Banner tone="warning" title={health.disconnectFailed} /> : null}
    </>
  );
}
