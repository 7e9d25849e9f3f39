import { View } from 'react-native';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useFormatClock } from '@/screen/use-format-clock';
import {
  Badge,
  Banner,
  Button,
  Card,
  Fact,
  Row,
  SectionHeader,
  Stack,
  type StatusTone,
  StepsIcon,
  space,
  Txt,
} from '@/ui';
import type { HealthStatus } from '../types';

export function ConnectionDetails() {
  const { healthStatus, syncHealth } = useApp();
  const { common, health, stepsDashboard, uiSettings } = he;
  const refreshing = useAction(() => syncHealth());
  const clock = useFormatClock();
  const isLive = healthStatus?.isLiveConnection === true;
  const lastSyncAt = healthStatus?.lastSyncAt;
  return (
    <View>
      <SectionHeader title={uiSettings.sourceDetails} />
      <Card>
        <Stack>
          <Row gap={space.md}>
            <StepsIcon />
            <Txt weight="bold" style={{ flex: 1 }}>
              {nameOf(healthStatus)}
            </Txt>
            <Badge {...badgeOf(healthStatus)} />
          </Row>
          <Fact name={uiSettings.platform} value="android" />
          <Fact name={uiSettings.adapter} value={healthStatus?.adapterId ?? common.noData} />
          <Fact
            name={uiSettings.liveConnection}
            value={isLive ? uiSettings.yes : uiSettings.no}
            tone={isLive ? 'success' : 'warning'}
          />
          <Fact name={uiSettings.permissions} value={permissionsOf(healthStatus)} />
          <Fact name={health.lastSync} value={lastSyncAt ? clock(lastSyncAt) : common.noData} />
          <Txt variant="caption" tone="muted">
            {health.permissionExplain}
          </Txt>
          <Button
            variant="secondary"
            label={uiSettings.refreshSources}
            loading={refreshing.running !== null}
            onPress={refreshing.run}
          />
          {refreshing.failure || refreshing.result === false ? (
            <Banner tone="warning" title={stepsDashboard.refreshFailed} />
          ) : null}
        </Stack>
      </Card>
    </View>
  );
}

function nameOf(status: HealthStatus | null): string {
  const { androidRecorderSource, healthConnect, sourceState } = he.health;
  if (status?.adapterId === 'health-connect') return healthConnect;
  return status?.adapterId === 'android-pedometer' ? androidRecorderSource : sourceState;
}

function permissionsOf(status: HealthStatus | null): string {
  const { common, uiSettings } = he;
  const words: Record<HealthStatus['permissions'], string> = {
    granted: uiSettings.permissionGranted,
    denied: uiSettings.permissionDenied,
    'not-requested': uiSettings.permissionNotRequested,
    'not-applicable': uiSettings.permissionNotApplicable,
  };
  return status ? words[status.permissions] : common.noData;
}

function badgeOf(status: HealthStatus | null): { label: string; tone: StatusTone } {
  const { health } = he;
  switch (status?.availability) {
    case 'available':
      return {
        label: status.isLiveConnection ? health.connected : health.notConnected,
        tone: 'success',
      };
    case 'foreground-only':
      return { label: health.foregroundOnlyShort, tone: 'success' };
    case 'needs-permission':
      return { label: health.needsPermissionShort, tone: 'info' };
    case 'demo':
      return { label: health.demoAdapter, tone: 'demo' };
    default:
      return { label: health.notAvailable, tone: 'warning' };
  }
}
