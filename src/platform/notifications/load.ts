import { notifications } from '.';
import { ensureNotificationHandler } from './in-front-rule';
import type { Notifications } from './types';

/** Ready for use, or null in a build without notifications. */
export async function loadNotifications(): Promise<Notifications | null> {
  if (!(await notifications.isAvailable())) return null;
  ensureNotificationHandler(notifications);
  return notifications;
}

/** For work that is pointless without them. */
export async function requireNotifications(): Promise<Notifications> {
  const loaded = await loadNotifications();
  if (!loaded) throw new Error('This build has no notifications');
  return loaded;
}
