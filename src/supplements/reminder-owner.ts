import { z } from 'zod';
import { oneAtATime } from '@/platform/in-turn';
import { requireNotifications } from '@/platform/notifications/load';
import { removeNotifications } from '@/platform/notifications/plan';
import type { Notifications } from '@/platform/notifications/types';
import { getStore } from '@/store/get-store';
import { SUPPLEMENT_REMINDER_OWNER_KEY } from '@/store/keys';
import { changeRecord, readRecord, sharedRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { isReminder } from './reminder-notification';

/** Whose reminders are on the phone. */
const record = sharedRecord(
  SUPPLEMENT_REMINDER_OWNER_KEY,
  z.object({ ownerId: z.string().min(1) }),
);

export const readReminderOwner = async (store: Store) =>
  (await readRecord(store, record))?.ownerId ?? null;

/** A change of owner, a new plan and the press of a button never come between one another. */
export const inReminderTurn = oneAtATime();

export const clearReminders = (service: Notifications) =>
  removeNotifications(service, ({ id }) => isReminder(id));

/**
 * From now on only this owner is reminded. With an expected owner it happens only while the
 * reminders are theirs.
 */
export function setSupplementReminderOwner(
  ownerId: string | null,
  expectedOwnerId?: string,
): Promise<void> {
  return inReminderTurn(async () => {
    const store = await getStore();
    const known = await readReminderOwner(store);
    if (expectedOwnerId !== undefined && known !== expectedOwnerId) return;
    if (ownerId === known) return;
    await requireNotifications()
      .then(clearReminders)
      .catch(() => undefined);
    await changeRecord(store, record, () => ownerId && { ownerId });
  });
}
