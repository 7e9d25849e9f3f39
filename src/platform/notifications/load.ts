import { notifications } from '.';
import type { Notifications } from './types';

/** Null in a build without notifications. */
export async function loadNotifications(): Promise<Notifications | null> {
  return (await notifications.isAvailable()) ? notifications : null;
}

/** Rejects in a build without notifications. */
export async function requireNotifications(): Promise<Notifications> {
  const loaded = await loadNotifications();
  if (!loaded) throw new Error('This build has no notifications');
  return loaded;
}
