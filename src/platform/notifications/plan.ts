import { loadNotifications } from './load';
import type { NotificationData, NotificationRequest, Notifications } from './types';

/** Plans these, and no others of their kind. One with the id of an earlier one takes its place. */
export async function planOnly(
  service: Notifications,
  planned: readonly NotificationRequest[],
  isOfKind: (id: string) => boolean,
) {
  for (const notification of planned) await service.schedule(notification);
  const ids = new Set(planned.map(({ id }) => id));
  for (const { id } of await service.scheduled()) {
    if (isOfKind(id) && !ids.has(id)) await service.cancel(id);
  }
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
