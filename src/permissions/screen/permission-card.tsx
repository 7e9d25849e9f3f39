import type { ReactNode } from 'react';
import { he } from '@/i18n/he';
import { Banner, Button, Card, Stack, Txt } from '@/ui';
import type { DevicePermissionKind } from '../device-permissions';
import { CardTitle } from './card-title';
import { openApplicationSettings } from './open-application-settings';
import { StatusBadge } from './status-badge';
import type { Permissions } from './use-permissions';

type PermissionCardProps = {
  kind: Exclude<DevicePermissionKind, 'screenTime'>;
  permissions: Permissions;
  /** Shown below the button. */
  children?: ReactNode;
};

export function PermissionCard({ kind, permissions, children }: PermissionCardProps) {
  const { permissionsHub } = he;
  const { states, busy, allow } = permissions;
  const state = states[kind];
  const texts = permissionsHub[kind];
  const labels = 'status' in texts ? texts.status : permissionsHub.status;
  const inSettings = 'openSettings' in texts ? texts.openSettings : permissionsHub.openSettings;
  const inDialog = 'openSettings' in texts ? texts.openSettings : permissionsHub.allow;
  const label = state === 'ask' ? inDialog : inSettings;
  return (
    <Card>
      <Stack>
        <CardTitle
          state={state}
          title={texts.title}
          badge={<StatusBadge state={state} labels={labels} />}
        />
        <Txt variant="bodySm" tone="muted">
          {texts.body}
        </Txt>
        {state === 'blocked' ? (
          <Txt variant="caption" tone="warning">
            {permissionsHub.settingsHelp}
          </Txt>
        ) : null}
        {state === 'ask' || state === 'blocked' ? (
          <Button
            variant="secondary"
            label={label}
            accessibilityLabel={`${label}: ${texts.title}`}
            loading={busy === kind}
            disabled={busy !== null}
            onPress={() => allow(kind)}
          />
        ) : null}
        {children}
      </Stack>
    </Card>
  );
}

/** Battery optimisation, with a note for phones that stop background work on their own. */
export function NightInBackgroundCard({ permissions }: { permissions: Permissions }) {
  const { batteryOptimization } = he.permissionsHub;
  return (
    <PermissionCard kind="batteryOptimization" permissions={permissions}>
      <Txt variant="caption" tone="muted">
        {batteryOptimization.beforeNight}
      </Txt>
      <Banner title={batteryOptimization.xiaomiTitle} body={batteryOptimization.xiaomiBody} />
      <Button
        variant="ghost"
        label={batteryOptimization.openAppDetails}
        disabled={permissions.busy !== null}
        onPress={openApplicationSettings}
      />
    </PermissionCard>
  );
}
