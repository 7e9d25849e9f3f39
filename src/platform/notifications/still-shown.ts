import { MINUTE_MS } from '@/platform/time-units';
import { notifications } from '.';
import type { NotificationAnswer } from './types';

/** Android reports slightly different times for the same delivery. */
const SAME_DELIVERY_MS = MINUTE_MS;

/**
 * Whether the pressed notification is still in the tray. The listener of a running application may get
 * a press that the background task has handled already; the task removes the notification.
 */
export async function isStillShown({
  notificationId,
  deliveredAt,
}: NotificationAnswer): Promise<boolean> {
  const entry = (await notifications.presented()).find(({ id }) => id === notificationId);
  if (!entry) return false;
  if (entry.deliveredAt === null || deliveredAt === null) return true;
  return Math.abs(entry.deliveredAt - deliveredAt) < SAME_DELIVERY_MS;
}
