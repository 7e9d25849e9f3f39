import { he } from '@/i18n/he';
import { loadNotifications } from '@/platform/notifications/load';

export const STEPS_CHANNEL = { id: 'ovra-steps', name: he.health.stepsChannelName };

/** Whether notifications are allowed now; asks when they are not yet. */
export async function requestStepsNotificationPermission(): Promise<boolean> {
  try {
    const service = await loadNotifications();
    if (!service) return false;
    // Android asks only once the application has a channel.
    await service.setChannel({ ...STEPS_CHANNEL, importance: 'low', sound: null });
    if ((await service.readPermission()).granted) return true;
    return (await service.requestPermission()).granted;
  } catch {
    return false;
  }
}
