import { he } from '@/i18n/he';
import { Badge, Banner, Button, Card, Stack, space, Txt } from '@/ui';
import { CardTitle } from './card-title';
import { NumberedSteps } from './numbered-steps';
import { ScreenTimeHelp } from './screen-time-help';
import type { ShownState } from './use-phone-permissions';
import type { ScreenTimeLaunch } from './use-screen-time-setup';

export type ScreenTimePermissionCardProps = {
  state: ShownState;
  /** An action of this card is running. */
  busy: boolean;
  /** Another action of the screen is running. */
  disabled: boolean;
  launchResult: ScreenTimeLaunch | null;
  /** The permission was read again after the user opened the settings. */
  checked: boolean;
  onOpenSettings: () => void;
  onOpenAppInfo: () => void;
  onVerify: () => void;
  onOpenData: () => void;
};

/** Guides to Android's usage access settings: this permission has no dialog. */
export function ScreenTimePermissionCard(props: ScreenTimePermissionCardProps) {
  const { permissionsHub, screenTime } = he;
  const { state } = props;
  return (
    <Card testID="screen-time-connection">
      <Stack gap={space.lg}>
        <CardTitle
          state={state}
          title={permissionsHub.screenTime.title}
          badge={
            <Badge
              label={permissionsHub.status[state]}
              tone={state === 'granted' ? 'success' : 'neutral'}
            />
          }
        />
        {state === 'granted' ? <Connected {...props} /> : null}
        {state === 'unavailable' ? <Unavailable {...props} /> : null}
        {state === 'granted' || state === 'unavailable' ? null : <Setup {...props} />}
        <Txt variant="caption" tone="muted">
          {screenTime.privacyNote}
        </Txt>
      </Stack>
    </Card>
  );
}

function Connected({ onOpenData }: ScreenTimePermissionCardProps) {
  const { screenTime } = he.permissionsHub;
  return (
    <>
      <Banner tone="success" title={screenTime.connectedTitle} body={screenTime.connectedBody} />
      <Button testID="screen-time-open-data" label={screenTime.openData} onPress={onOpenData} />
    </>
  );
}

function Unavailable(props: ScreenTimePermissionCardProps) {
  const { screenTime } = he.permissionsHub;
  return (
    <>
      <Txt variant="bodySm" tone="muted">
        {screenTime.nativeUnavailable}
      </Txt>
      <VerifyButton {...props} />
    </>
  );
}

function VerifyButton({
  busy,
  disabled,
  onVerify,
  testID,
}: ScreenTimePermissionCardProps & { testID?: string }) {
  const { screenTime } = he.permissionsHub;
  return (
    <Button
      testID={testID}
      variant="secondary"
      label={screenTime.verify}
      loading={busy}
      disabled={disabled}
      onPress={onVerify}
    />
  );
}

function Setup(props: ScreenTimePermissionCardProps) {
  const { screenTime } = he.permissionsHub;
  const { state, busy, disabled, launchResult, checked, onOpenSettings } = props;
  return (
    <>
      <Txt variant="bodySm" tone="muted">
        {screenTime.body}
      </Txt>
      <NumberedSteps texts={[screenTime.stepOpen, screenTime.stepAllow, screenTime.stepReturn]} />
      <Button
        testID="screen-time-open-settings"
        label={screenTime.openUsageAccess}
        loading={busy}
        disabled={disabled}
        onPress={onOpenSettings}
      />
      {launchResult === 'app-details' ? (
        <Banner
          isLive
          title={screenTime.appInfoFallbackTitle}
          body={screenTime.appInfoFallbackBody}
        />
      ) : null}
      {launchResult === 'unavailable' ? (
        <Banner
          tone="warning"
          title={screenTime.openFailedTitle}
          body={screenTime.manualSettingsPath}
        />
      ) : null}
      {checked && state === 'ask' ? (
        <Banner isLive title={screenTime.notApprovedTitle} body={screenTime.notApprovedBody} />
      ) : null}
      <VerifyButton {...props} testID="screen-time-verify" />
      <ScreenTimeHelp {...props} />
    </>
  );
}
