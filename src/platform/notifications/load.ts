import { notifications } from '.';
import type { Notifications } from './types';

/** Ready for use, or null in a build without notifications. */
export async function loadNotifications(): Promise<Notifications | null> {
  return (await notifications.isAvailable()) ? notifications : null;
}

/** For work that is pointless without them. */
export async function requireNotifications(): Promise<Notifications> {
  const loaded = await loadNotifications();
  if (!loaded) throw new Error('This build has no notifications');
  return loaded;
}
