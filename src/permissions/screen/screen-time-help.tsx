import { useState } from 'react';
import { he } from '@/i18n/he';
import { buildSettings } from '@/platform/build-settings';
import { Banner, Button, Stack, Txt } from '@/ui';
import type { ScreenTimePermissionCardProps } from './screen-time-permission-card';

/** Restricts the permission for applications that were not installed by a store. */
const ANDROID_13 = 33;

type ScreenTimeHelpProps = Pick<
  ScreenTimePermissionCardProps,
  'busy' | 'disabled' | 'launchResult' | 'onOpenAppInfo'
>;

/** Manual instructions, expanded by default if the settings page did not open. */
export function ScreenTimeHelp({
  busy,
  disabled,
  launchResult,
  onOpenAppInfo,
}: ScreenTimeHelpProps) {
  const { screenTime } = he.permissionsHub;
  const needsHelp = launchResult === 'app-details' || launchResult === 'unavailable';
  const [open, setOpen] = useState(needsHelp);
  const [previousResult, setPreviousResult] = useState(launchResult);
  if (previousResult !== launchResult) {
    setPreviousResult(launchResult);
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
