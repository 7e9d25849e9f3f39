import { Fragment } from 'react';
import { Path } from 'react-native-svg';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useNotificationSwitch } from '@/permissions/use-notification-switch';
import { useApp } from '@/screen/use-app';
import type { NotificationSettings } from '@/store/settings';
import { Badge, Divider, IconFrame, type IconProps, ListRow, Stack, ToggleRow, Txt } from '@/ui';
import { SettingsSection } from './settings-section';
import { usePreferences } from './use-preferences';

export function NotificationsSection() {
  const { settings: texts, uiSettings, uxRefresh } = he;
  const { settings, change } = usePreferences();
  const { notifications } = settings;
  const { enableStepsNotification } = useApp();
  const steps = useNotificationSwitch({
    isWanted: notifications.movement,
    onEnable: enableStepsNotification,
    whenOn: { movement: true },
    whenOff: { movement: false },
  });
  const warnings = {
    on: null,
    off: null,
    denied: texts.notificationsDenied,
    unsupported: he.today.stepsBackgroundMissingBody,
    failed: he.stepsDashboard.notificationFailed,
  };
  const warning = steps.feedback && warnings[steps.feedback];
  // Some of these notifications do not exist yet: their switches are saved for later.
  const toCome = uiSettings.actionUnavailable;
  const others: { name: keyof NotificationSettings; title: string; subtitle?: string }[] = [
    { name: 'hydration', title: he.hydration.title, subtitle: toCome },
    { name: 'supplements', title: he.supplements.title },
    { name: 'group', title: he.friends.title, subtitle: toCome },
    {
      name: 'hideContentOnLockScreen',
      title: uiSettings.hideLockedContent,
      subtitle: uiSettings.hideLockedContentHint,
    },
  ];
  return (
    <SettingsSection
      title={texts.notifications}
      summary={uxRefresh.settingsNotificationsBody}
      Icon={BellIcon}
      keepOpen={warning !== null}
    >
      <Stack gap={0}>
        <ToggleRow
          title={he.score.movement}
          subtitle={texts.movementNotificationNote}
          value={steps.isShown}
          onValueChange={(on) => void (on ? steps.enable() : steps.disable())}
        />
        {warning ? (
          <Txt variant="caption" tone="warning" aria-live="polite">
            {warning}
          </Txt>
        ) : null}
        {others.map(({ name, ...row }) => (
          <Fragment key={name}>
            <Divider />
            <ToggleRow
              {...row}
              value={notifications[name] === true}
              onValueChange={(on) => change({ notifications: { [name]: on } })}
            />
          </Fragment>
        ))}
        <Divider />
        <ListRow
          title={texts.quietHours}
          subtitle={toCome}
          trailing={<Badge label={ltr(`${notifications.quietFrom} - ${notifications.quietTo}`)} />}
        />
      </Stack>
    </SettingsSection>
  );
}

function BellIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="text" {...props}>
      <Path
        d="M6 16v-5a6 6 0 0 1 12 0v5l1.5 2h-15zM10 21h4"
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </IconFrame>
  );
}
