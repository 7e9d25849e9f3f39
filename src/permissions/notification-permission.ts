import { he } from '@/i18n/he';
import { persistentNotification } from '@/platform/notifications/persistent-notification';

export const STEPS_CHANNEL_ID = 'ovra-steps';
export const STEPS_NOTIFICATION_ID = 'ovra-steps-today';

/** The notification with today's steps. Its channel also serves the permission dialog. */
export const stepsNotification = persistentNotification({
  id: STEPS_NOTIFICATION_ID,
  channel: { id: STEPS_CHANNEL_ID, name: he.health.stepsChannelName },
});

/** Requests the permission if it is missing. Resolves with whether notifications are allowed. */
export const requestStepsNotificationPermission = async () =>
  (await stepsNotification.enable()) === 'granted';
