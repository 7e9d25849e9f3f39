import { he } from '@/i18n/he';
import { logFailure } from '@/platform/log-failure';
import { loadNotifications } from '@/platform/notifications/load';

export const STEPS_CHANNEL = { id: 'ovra-steps', name: he.health.stepsChannelName };

/** Requests the permission if it is missing. Resolves with whether notifications are allowed. */
export async function requestStepsNotificationPermission(): Promise<boolean> {
  try {
    const service = await loadNotifications();
    if (!service) return false;
    // Android shows the dialog only if the application has a channel.
    await service.setChannel({ ...STEPS_CHANNEL, importance: 'low', sound: null });
    if ((await service.readPermission()).granted) return true;
    return (await service.requestPermission()).granted;
  } catch (reason) {
    logFailure('requesting the notification permission')(reason);
    return false;
  }
}
