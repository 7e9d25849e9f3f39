import { fill } from '@/i18n/fill';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { standingNotification } from '@/platform/notifications/standing-notification';
import {
  MEAL_CAMERA_ACTION_ID,
  quickActionPayload,
  SMOKING_LOG_ACTION_ID,
  WATER_LOG_ACTION_ID,
} from './quick-action';

const { smoking } = he;

const notification = standingNotification({
  id: 'ovra-smoking-quick-log',
  channel: { id: 'ovra-smoking', name: smoking.notificationChannel },
  category: {
    id: 'ovra_smoking_actions',
    buttons: [
      { id: SMOKING_LOG_ACTION_ID, title: smoking.notificationAction, opensApp: false },
      { id: WATER_LOG_ACTION_ID, title: smoking.notificationWaterAction, opensApp: false },
      { id: MEAL_CAMERA_ACTION_ID, title: smoking.notificationCameraAction, opensApp: true },
    ],
  },
});

export type SmokingNotification = {
  ownerId: string;
  todayCount: number;
  /** When another day begins, on which nobody has smoked yet. */
  until: Date;
  hideContentOnLockScreen: boolean;
};

/** Shows the buttons, and how many cigarettes were logged since the owner woke up. */
export function showSmokingNotification(
  { ownerId, todayCount, until, hideContentOnLockScreen }: SmokingNotification,
  isCurrent?: () => boolean,
) {
  const contentFor = (count: number) => ({
    title: smoking.notificationContentTitle,
    body: hideContentOnLockScreen
      ? smoking.notificationPrivateBody
      : fill(smoking.notificationCountBody, { count: formatNumber(count) }),
    data: quickActionPayload(ownerId),
  });
  return notification.show(contentFor(todayCount), isCurrent, {
    content: contentFor(0),
    at: until,
  });
}

export const hideSmokingNotification = () => notification.hide();

/** Takes it away unless it is this owner's. */
export const keepSmokingNotificationOf = (ownerId: string | null) =>
  notification.hideIf((data) => data.ownerId !== ownerId);
