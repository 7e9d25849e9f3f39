import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { useOpenOwn } from '@/screen/use-open-own';
import { Banner } from '@/ui';
import type { RoutineDay } from './read-routine';

/** Tells why reminders don't ring, with a button that opens the setting. */
export function DeliveryNotice({ isAllowed }: Pick<RoutineDay, 'isAllowed'>) {
  const { settings } = useApp();
  const { supplements } = he;
  const openOwn = useOpenOwn();
  if (isAllowed === null) return null;
  if (!settings.notifications.supplements) {
    return (
      <Banner
        tone="neutral"
        title={supplements.reminderGlobalDisabledShort}
        actionLabel={supplements.reminderSettings}
        onAction={() => openOwn('/settings')}
      />
    );
  }
  return isAllowed ? null : (
    <Banner
      tone="warning"
      title={supplements.reminderNoPermission}
      actionLabel={supplements.reminderPermissions}
      onAction={() => openOwn('/settings/permissions')}
    />
  );
}
