import { Fragment } from 'react';
import { Path } from 'react-native-svg';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { isSmoker } from '@/profile/smoking-status';
import { useApp } from '@/screen/use-app';
import type { NotificationSettings } from '@/store/settings';
import { Badge, Divider, IconFrame, type IconProps, ListRow, Stack, ToggleRow } from '@/ui';
import { SettingsSection } from './settings-section';
import { TrayToggle, useTrayToggle } from './tray-toggle';
import { usePreferences } from './use-preferences';

export function NotificationsSection() {
  const { settings: texts, uiSettings, uxRefresh } = he;
  const { profile } = useApp();
  const { settings, changeNotifications } = usePreferences();
  const { notifications } = settings;
  const steps = useTrayToggle(
    {
      isWanted: notifications.movement,
      whenOn: { movement: true },
      whenOff: { movement: false },
    },
    he.stepsDashboard.notificationFailed,
  );
  const quickActions = useTrayToggle(
    {
      isWanted: notifications.smoking,
      whenOn: { smoking: true },
      whenOff: { smoking: false },
    },
    he.smoking.notificationFailed,
  );
  const toCome = uiSettings.actionUnavailable;
  const others: { name: keyof NotificationSettings; title: string; subtitle?: string }[] = [
    { name: 'hydration', title: he.hydration.title, subtitle: toCome },
    { name: 'supplements', title: he.supplements.title },
    { name: 'group', title: he.friends.title, subtitle: toCome },
    {
      name: 'hideContentOnLockScreen',
      title: uiSettings.hideLockedContent,
      subtitle: uiSettings.hideLockedContentEffect,
    },
  ];
  return (
    <SettingsSection
      title={texts.notifications}
      summary={uxRefresh.settingsNotificationsBody}
      Icon={BellIcon}
      keepOpen={steps.warning !== null || quickActions.warning !== null}
    >
      <Stack gap={0}>
        <TrayToggle
          title={he.score.movement}
          subtitle={texts.movementNotificationNote}
          toggle={steps}
        />
        {isSmoker(profile) ? (
          <>
            <Divider />
            <TrayToggle title={he.smoking.notificationTitle} toggle={quickActions} />
          </>
        ) : null}
        {others.map(({ name, ...row }) => (
          <Fragment key={name}>
            <Divider />
            <ToggleRow
              {...row}
              value={row.subtitle !== toCome && notifications[name] === true}
              disabled={row.subtitle === toCome}
              onValueChange={(on) => changeNotifications({ [name]: on })}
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
