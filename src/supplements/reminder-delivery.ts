import { readDevicePermission } from '@/permissions/device-permissions';
import { loadNotifications } from '@/platform/notifications/load';
import { isMuted } from '@/platform/notifications/muted';
import { SUPPLEMENT_CHANNEL_ID } from './reminder-notification';

/** Whether reminders ring on time, or else the setting of the phone that prevents it. */
export type ReminderDelivery = 'on-time' | 'no-permission' | 'muted' | 'late';

export async function checkReminderDelivery(): Promise<ReminderDelivery> {
  const service = await loadNotifications();
  if (!service || !(await service.readPermission()).granted) return 'no-permission';
  if (await isMuted(service, SUPPLEMENT_CHANNEL_ID)) return 'muted';
  return (await readDevicePermission('exactAlarm')) === 'ask' ? 'late' : 'on-time';
}
