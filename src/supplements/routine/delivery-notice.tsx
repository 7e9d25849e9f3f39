import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { useOpenOwn } from '@/screen/use-open-own';
import { Banner } from '@/ui';
import type { RoutineDay } from './read-routine';

/** Tells that the phone blocks the reminders, with a button that opens the permissions. */
export function DeliveryNotice({ isAllowed }: Pick<RoutineDay, 'isAllowed'>) {
  const { settings } = useApp();
  const { supplements } = he;
  const openOwn = useOpenOwn();
  if (isAllowed !== false || !settings.notifications.supplements) return null;
  return (
    <Banner
      tone="warning"
      title={supplements.reminderNoPermission}
      actionLabel={supplements.reminderPermissions}
      onAction={() => openOwn('/settings/permissions')}
    />
  );
}
