import { he } from '@/i18n/he';
import { NotificationCard } from '@/permissions/notification-card';
import { useApp } from '@/screen/use-app';

/** The number of the day, to be seen without opening the application. */
export function StepsNotificationCard() {
  const { settings } = useApp();
  const { movement, hideContentOnLockScreen } = settings.notifications;
  return (
    <NotificationCard
      isMain
      texts={he.stepsDashboard}
      note={he.stepsDashboard.notificationPrivacy}
      notification={{
        isWanted: movement && !hideContentOnLockScreen,
        isReduced: movement && hideContentOnLockScreen,
        // The number is what the notification is for, so it may be read on the lock screen too.
        whenOn: { movement: true, hideContentOnLockScreen: false },
        whenOff: { movement: false },
      }}
    />
  );
}
