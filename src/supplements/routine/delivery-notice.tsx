import { he } from '@/i18n/he';
import { requestDevicePermission } from '@/permissions/device-permissions';
import { permissionPage } from '@/permissions/permission-page';
import { logFailure } from '@/platform/log-failure';
import { system } from '@/platform/system';
import { useApp } from '@/screen/use-app';
import { useOpenOwn } from '@/screen/use-open-own';
import { Banner, type BannerProps } from '@/ui';
import type { RoutineDay } from './read-routine';

/** Tells why reminders don't ring on time, with a button that opens the setting. */
export function DeliveryNotice({ delivery }: Pick<RoutineDay, 'delivery'>) {
  const { settings } = useApp();
  const { permissionsHub, supplements } = he;
  const openOwn = useOpenOwn();
  if (delivery === null) return null;
  const obstacle = settings.notifications.supplements ? delivery : 'switched-off';
  if (obstacle === 'on-time') return null;

  const notices: Record<typeof obstacle, BannerProps> = {
    'switched-off': {
      tone: 'neutral',
      title: supplements.reminderGlobalDisabledShort,
      actionLabel: supplements.reminderSettings,
      onAction: () => openOwn('/settings'),
    },
    'no-permission': {
      title: supplements.reminderNoPermission,
      actionLabel: supplements.reminderPermissions,
      onAction: () => openOwn(permissionPage('notifications')),
    },
    muted: {
      title: supplements.reminderMuted,
      actionLabel: permissionsHub.openSettings,
      onAction: () =>
        void system
          .openApplicationSettings()
          .catch(logFailure('opening the settings of the application')),
    },
    late: {
      title: supplements.reminderMayBeLate,
      actionLabel: permissionsHub.exactAlarm.openSettings,
      onAction: () => void requestDevicePermission('exactAlarm'),
    },
  };
  return <Banner tone="warning" {...notices[obstacle]} />;
}
