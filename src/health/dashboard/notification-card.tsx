import { NotificationCard } from '@/settings/notification-card';
import { useApp } from '@/shell/use-app';

/** The number of the day, to be seen without opening the application. */
export function StepsNotificationCard() {
  const { settings, strings, enableStepsNotification } = useApp();
  const { movement, hideContentOnLockScreen } = settings.notifications;
  return (
    <NotificationCard
      isMain
      texts={strings.stepsDashboard}
      note={strings.stepsDashboard.notificationPrivacy}
      notification={{
        isWanted: movement && !hideContentOnLockScreen,
        prepare: enableStepsNotification,
        // The number is what the notification is for, so it may be read on the lock screen too.
        whenOn: { movement: true, hideContentOnLockScreen: false },
        whenOff: { movement: false },
      }}
    />
  );
}
