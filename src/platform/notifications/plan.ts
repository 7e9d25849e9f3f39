import { dequal } from 'dequal';
import { notifications } from '.';
import type { NotificationData, NotificationRequest } from './types';

/** Android allows an application 500 alarms, some of which are needed by libraries. */
export const MAX_SCHEDULED = 450;

/**
 * What this process has scheduled. "Force stop" removes an application's alarms although Android still
 * lists them, so that whatever an earlier process has scheduled is scheduled again.
 */
const scheduledHere = new Map<string, NotificationRequest>();

/** Schedules the planned notifications, and cancels all others for which `isOfKind` is true. */
export async function replaceScheduled(
  planned: readonly NotificationRequest[],
  isOfKind: (id: string) => boolean,
) {
  const before = new Set((await notifications.scheduled()).map(({ id }) => id));
  const wanted = new Set(planned.map(({ id }) => id));
  const unwanted = [...before].filter((id) => isOfKind(id) && !wanted.has(id));
  // New ones are scheduled before old ones are cancelled: if the process ends halfway, there is one
  // reminder too many rather than none. Only at the limit is an old one cancelled first.
  let room = MAX_SCHEDULED - before.size;
  for (const notification of planned) {
    const { id, trigger } = notification;
    if (before.has(id)) {
      // Repeating ones are always scheduled again, so that they start with the next occurrence.
      if (trigger.kind === 'at' && dequal(scheduledHere.get(id), notification)) continue;
    } else {
      const replaced = room > 0 ? undefined : unwanted.pop();
      if (replaced) await notifications.cancel(replaced);
      else room -= 1;
    }
    await notifications.schedule(notification);
    scheduledHere.set(id, notification);
  }
  for (const id of unwanted) await notifications.cancel(id);
}

/** Removes matching notifications, both scheduled and shown. */
export async function removeNotifications(
  isUnwanted: (entry: { id: string; data: NotificationData }) => boolean,
) {
  for (const entry of await notifications.scheduled()) {
    if (isUnwanted(entry)) await notifications.cancel(entry.id);
  }
  for (const entry of await notifications.presented()) {
    if (isUnwanted(entry)) await notifications.dismiss(entry.id);
  }
}

/** Removes every notification that names another owner, whichever feature it belongs to. */
export async function keepNotificationsOf(ownerId: string | null) {
  await removeNotifications(({ data }) => data.ownerId !== undefined && data.ownerId !== ownerId);
}
