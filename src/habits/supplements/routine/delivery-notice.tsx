import { useRouter } from 'expo-router';
import { system } from '@/platform/system';
import { requestDevicePermission } from '@/settings/device-permissions';
import { useApp } from '@/shell/use-app';
import { Banner } from '@/ui';
import type { RoutineDay } from './read-routine';

/** Says what keeps the reminders from ringing at their time, and leads to where that is changed. */
export function DeliveryNotice({ delivery }: Pick<RoutineDay, 'delivery'>) {
  const { settings, strings } = useApp();
  const { permissionsHub, supplements } = strings;
  const router = useRouter();
  if (delivery === null) return null;
  if (!settings.notifications.supplements) {
    return (
      <Banner
        tone="neutral"
        title={supplements.reminderGlobalDisabledShort}
        actionLabel={supplements.reminderSettings}
        onAction={() => router.push('/settings')}
      />
    );
  }
  switch (delivery) {
    case 'on-time':
      return null;
    case 'no-permission':
      return (
        <Banner
          tone="warning"
          title={supplements.reminderNoPermission}
          actionLabel={supplements.reminderPermissions}
          onAction={() => router.push('/settings/permissions')}
        />
      );
    case 'muted':
      return (
        <Banner
          tone="warning"
          title={supplements.reminderMuted}
          actionLabel={permissionsHub.openSettings}
          onAction={() => void system.openApplicationSettings().catch(() => undefined)}
        />
      );
    case 'late':
      return (
        <Banner
          tone="warning"
          title={supplements.reminderMayBeLate}
          actionLabel={permissionsHub.exactAlarm.openSettings}
          onAction={() => void requestDevicePermission('exactAlarm')}
        />
      );
  }
}
