import { he } from '@/i18n/he';
import { NotificationCard } from '@/permissions/notification-card';
import { useApp } from '@/screen/use-app';

/** Switches the notification that shows today's steps. */
export function StepsNotificationCard() {
  const { settings, enableStepsNotification } = useApp();
  const { movement, hideContentOnLockScreen } = settings.notifications;
  return (
    <NotificationCard
      isMain
      texts={he.stepsDashboard}
      note={he.stepsDashboard.notificationPrivacy}
      notification={{
        isWanted: movement && !hideContentOnLockScreen,
        isReduced: movement && hideContentOnLockScreen,
        onEnable: enableStepsNotification,
        // Without its number the notification is of no use, so it is shown on the lock screen too.
        whenOn: { movement: true, hideContentOnLockScreen: false },
        whenOff: { movement: false },
      }}
    />
  );
}
