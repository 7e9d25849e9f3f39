import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { buildSettings } from '@/platform/build-settings';
import { useApp } from '@/shell/use-app';
import { Badge, Banner, Button, Card, Row, radius, Stack, space, Txt, useTheme } from '@/ui';
import { CardTitle } from './card-title';
import type { ShownState } from './use-phone-permissions';
import type { ScreenTimeLaunch } from './use-screen-time-setup';

/** Since then Android holds this permission back from what was not installed by a shop. */
const ANDROID_13 = 33;

export type ScreenTimePermissionCardProps = {
  state: ShownState;
  /** An action of this card runs. */
  busy: boolean;
  /** Another action of the screen runs. */
  disabled: boolean;
  launchResult: ScreenTimeLaunch | null;
  /** The permission was read after the person had tried to give it. */
  checked: boolean;
  onOpenSettings: () => void;
  onOpenAppInfo: () => void;
  onVerify: () => void;
  onOpenData: () => void;
};

/** Leads to Android's usage access, which no dialog can give. */
export function ScreenTimePermissionCard(props: ScreenTimePermissionCardProps) {
  const { permissionsHub, screenTime } = useApp().strings;
  const { state } = props;
  return (
    <Card testID="screen-time-connection">
      <Stack gap={space.lg}>
        <CardTitle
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
  const { screenTime } = useApp().strings.permissionsHub;
  return (
    <>
      <Banner tone="success" title={screenTime.connectedTitle} body={screenTime.connectedBody} />
      <Button testID="screen-time-open-data" label={screenTime.openData} onPress={onOpenData} />
    </>
  );
}

function Unavailable(props: ScreenTimePermissionCardProps) {
  const { screenTime } = useApp().strings.permissionsHub;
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
  const { screenTime } = useApp().strings.permissionsHub;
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
  const { screenTime } = useApp().strings.permissionsHub;
  const { state, busy, disabled, launchResult, checked, onOpenSettings } = props;
  return (
    <>
      <Txt variant="bodySm" tone="muted">
        {screenTime.body}
      </Txt>
      <Steps texts={[screenTime.stepOpen, screenTime.stepAllow, screenTime.stepReturn]} />
      <Button
        testID="screen-time-open-settings"
        label={screenTime.openUsageAccess}
        loading={busy}
        disabled={disabled}
        onPress={onOpenSettings}
      />
      {launchResult === 'app-details' ? (
        <Banner title={screenTime.appInfoFallbackTitle} body={screenTime.appInfoFallbackBody} />
      ) : null}
      {launchResult === 'unavailable' ? (
        <Banner
          tone="warning"
          title={screenTime.openFailedTitle}
          body={screenTime.manualSettingsPath}
        />
      ) : null}
      {checked && state === 'ask' ? (
        <Banner title={screenTime.notApprovedTitle} body={screenTime.notApprovedBody} />
      ) : null}
      <VerifyButton {...props} testID="screen-time-verify" />
      <Help {...props} />
    </>
  );
}

function Steps({ texts }: { texts: readonly string[] }) {
  const { colors, leading } = useTheme();
  const side = leading('caption') + space.sm;
  return (
    <Stack>
      {texts.map((text, index) => (
        <Row key={text} gap={space.md} align="flex-start">
          <View
            style={[
              styles.number,
              { width: side, height: side, backgroundColor: colors.actionAlt },
            ]}
          >
            <Txt variant="caption" weight="bold" style={{ color: colors.onActionAlt }}>
              {index + 1}
            </Txt>
          </View>
          <Txt variant="bodySm" style={styles.step}>
            {text}
          </Txt>
        </Row>
      ))}
    </Stack>
  );
}

/** For the phones on which the short way does not lead there; those open it by themselves. */
function Help({ busy, disabled, launchResult, onOpenAppInfo }: ScreenTimePermissionCardProps) {
  const { screenTime } = useApp().strings.permissionsHub;
  const needsHelp = launchResult === 'app-details' || launchResult === 'unavailable';
  const [open, setOpen] = useState(needsHelp);
  const [answered, setAnswered] = useState(launchResult);
  if (answered !== launchResult) {
    setAnswered(launchResult);
    if (needsHelp) setOpen(true);
  }
  return (
    <>
      <Button
        testID="screen-time-connection-help"
        variant="ghost"
        label={open ? screenTime.hideHelp : screenTime.showHelp}
        aria-expanded={open}
        onPress={() => setOpen(!open)}
      />
      {open ? (
        <Stack>
          <Txt weight="bold">{screenTime.manualSettingsTitle}</Txt>
          <Txt variant="bodySm" tone="muted">
            {screenTime.manualSettingsPath}
          </Txt>
          {(buildSettings.androidApiLevel() ?? 0) >= ANDROID_13 ? (
            <>
              <Banner title={screenTime.restrictedTitle} body={screenTime.restrictedBody} />
              <Button
                testID="screen-time-app-info"
                variant="secondary"
                label={screenTime.openAppDetails}
                disabled={disabled || busy}
                onPress={onOpenAppInfo}
              />
              <Txt variant="caption" tone="muted">
                {screenTime.restrictedUnavailable}
              </Txt>
            </>
          ) : null}
        </Stack>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  number: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
  },
  step: { flex: 1, minWidth: 0, paddingTop: 2 },
});
