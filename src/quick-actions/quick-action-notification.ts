import { fill } from '@/i18n/fill';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { persistentNotification } from '@/platform/notifications/persistent-notification';
import {
  createQuickActionPayload,
  MEAL_CAMERA_ACTION_ID,
  SMOKING_LOG_ACTION_ID,
  WATER_LOG_ACTION_ID,
} from './quick-action';

const { smoking: texts } = he;

const SMOKING_CHANNEL_ID = 'ovra-smoking';
const SMOKING_CATEGORY_ID = 'ovra_smoking_actions';
export const SMOKING_NOTIFICATION_ID = 'ovra-smoking-quick-log';

const notification = persistentNotification({
  id: SMOKING_NOTIFICATION_ID,
  channel: { id: SMOKING_CHANNEL_ID, name: texts.notificationChannel },
  category: {
    id: SMOKING_CATEGORY_ID,
    buttons: [
      { id: SMOKING_LOG_ACTION_ID, title: texts.notificationAction, opensApp: false },
      { id: WATER_LOG_ACTION_ID, title: texts.notificationWaterAction, opensApp: false },
      { id: MEAL_CAMERA_ACTION_ID, title: texts.notificationCameraAction, opensApp: true },
    ],
  },
});

type ShownSmokingNotification = {
  ownerId: string;
  todayCount: number;
  /** When the next day begins, and with it a count of zero. */
  until: Date;
  hideContentOnLockScreen: boolean;
};

/** Shows the buttons, and how many cigarettes were logged since the owner woke up. */
export function showSmokingNotification(
  { ownerId, todayCount, until, hideContentOnLockScreen }: ShownSmokingNotification,
  signal?: AbortSignal,
) {
  const contentFor = (count: number) => ({
    title: texts.notificationContentTitle,
    body: hideContentOnLockScreen
      ? texts.notificationPrivateBody
      : fill(texts.notificationCountBody, { count: formatNumber(count) }),
    data: createQuickActionPayload(ownerId),
  });
  return notification.show(contentFor(todayCount), signal, {
    content: contentFor(0),
    at: until,
  });
}

/** Resolves with whether notifications are allowed. Requests the permission if it is missing. */
export const requestSmokingNotificationPermission = async () =>
  (await notification.enable()) === 'granted';

export const hideSmokingNotification = () => notification.hide();

/** Removes the notification unless it is this owner's. */
export const hideSmokingNotificationOfOthers = (ownerId: string | null) =>
  notification.hideIf((data) => data.ownerId !== ownerId);
