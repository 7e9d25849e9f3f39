import { dequal } from 'dequal';
import { loadNotifications } from './load';
import type { NotificationData, NotificationRequest, Notifications } from './types';

/**
 * Android refuses more than 500 alarms of one application. This leaves room for eight wake alarms on
 * every day of the week, which may be added later, and for the alarms of libraries.
 */
export const MOST_SCHEDULED = 430;

/**
 * What this process has planned for a moment. Somebody who forces the application to stop takes its
 * alarms away, and the phone still lists them: what an earlier process has planned is planned again.
 */
const known = new Map<string, NotificationRequest>();

/** Plans these, and no others of their kind. One with the id of an earlier one takes its place. */
export async function planOnly(
  service: Notifications,
  planned: readonly NotificationRequest[],
  isOfKind: (id: string) => boolean,
) {
  const before = new Set((await service.scheduled()).map(({ id }) => id));
  const wanted = new Set(planned.map(({ id }) => id));
  const unwanted = [...before].filter((id) => isOfKind(id) && !wanted.has(id));
  // Should the phone end this halfway, it rings once too often rather than not at all. Only when it
  // is full does each new one take the place of an old one.
  let room = MOST_SCHEDULED - before.size;
  for (const notification of planned) {
    const { id, trigger } = notification;
    if (before.has(id)) {
      // What repeats is planned anew, to begin with the next time.
      if (trigger.kind === 'at' && dequal(known.get(id), notification)) continue;
    } else {
      const replaced = room > 0 ? undefined : unwanted.pop();
      if (replaced) await service.cancel(replaced);
      else room -= 1;
    }
    await service.schedule(notification);
    known.set(id, notification);
  }
  for (const id of unwanted) await service.cancel(id);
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
