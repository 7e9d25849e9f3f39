import type { NotificationAnswer, Notifications } from './types';

/** The phone reports one delivery with slightly different times. */
const SAME_DELIVERY_MS = 60_000;

/**
 * Whether the pressed entry is still in the tray. While the application runs, the phone may tell
 * once more of a press that a background task carried out; whatever does so takes the entry away.
 */
export async function isStillShown(
  service: Notifications,
  { notificationId, deliveredAt }: NotificationAnswer,
): Promise<boolean> {
  const entry = (await service.presented()).find(({ id }) => id === notificationId);
  if (!entry) return false;
  if (entry.deliveredAt === null || deliveredAt === null) return true;
  return Math.abs(entry.deliveredAt - deliveredAt) < SAME_DELIVERY_MS;
}
