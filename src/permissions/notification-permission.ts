import { he } from '@/i18n/he';
import { persistentNotification } from '@/platform/notifications/persistent-notification';

/** The notification with today's steps. Its channel also serves the permission dialog. */
export const stepsNotification = persistentNotification({
  id: 'ovra-steps-today',
  channel: { id: 'ovra-steps', name: he.health.stepsChannelName },
});

/** Requests the permission if it is missing. Resolves with whether notifications are allowed. */
export const requestStepsNotificationPermission = async () =>
  (await stepsNotification.enable()) === 'granted';
