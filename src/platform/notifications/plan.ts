import { dequal } from 'dequal';
import { loadNotifications } from './load';
import type { NotificationData, NotificationRequest, Notifications } from './types';

/**
 * What this process has planned. Somebody who forces the application to stop takes its alarms away,
 * and the phone still lists them: what an earlier process has planned is planned again.
 */
const known = new Map<string, NotificationRequest>();

/** For when the phone would do something else with the same notifications now. */
export const forgetPlans = () => known.clear();

/** Plans these, and no others of their kind. One with the id of an earlier one takes its place. */
export async function planOnly(
  service: Notifications,
  planned: readonly NotificationRequest[],
  isOfKind: (id: string) => boolean,
) {
  const before = new Set((await service.scheduled()).map(({ id }) => id));
  for (const notification of planned) {
    const { id } = notification;
    if (before.delete(id) && dequal(known.get(id), notification)) continue;
    await service.schedule(notification);
    known.set(id, notification);
  }
  for (const id of before) if (isOfKind(id)) await service.cancel(id);
}

/** Takes away what is still to come and what is shown already. */
export async function removeNotifications(
  service: Notifications,
  isUnwanted: (entry: { id: string; data: NotificationData }) => boolean,
) {
  for (const entry of await service.scheduled()) {
    if (isUnwanted(entry)) await service.cancel(entry.id);
  }
  for (const entry of await service.presented()) {
    if (isUnwanted(entry)) await service.dismiss(entry.id);
  }
}

/** Of the notifications that name their owner, whichever feature they are from, only this one's stay. */
export async function keepNotificationsOf(ownerId: string | null) {
  const service = await loadNotifications();
  if (!service) return;
  await removeNotifications(
    service,
    ({ data }) => data.ownerId !== undefined && data.ownerId !== ownerId,
  );
}
