import { dequal } from 'dequal';
import { z } from 'zod';
import { oneAtATime } from '@/platform/in-turn';
import { requireNotifications } from '@/platform/notifications/load';
import { removeNotifications } from '@/platform/notifications/plan';
import type { Notifications } from '@/platform/notifications/types';
import { DEFAULT_TIMEZONE, isTimeZone } from '@/store/days';
import { getStore } from '@/store/get-store';
import { SUPPLEMENT_REMINDER_OWNER_KEY } from '@/store/keys';
import { changeRecord, readRecord, sharedRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { isReminder } from './reminder-notification';

/** Whose reminders are on the phone, and the zone in which their days are counted. */
const reminderOwner = z.object({
  ownerId: z.string().min(1),
  timeZone: z.string().refine(isTimeZone),
});
type ReminderOwner = z.output<typeof reminderOwner>;

const record = sharedRecord(SUPPLEMENT_REMINDER_OWNER_KEY, reminderOwner);

export const readReminderOwner = (store: Store) => readRecord(store, record);

export async function keepReminderOwner(store: Store, owner: ReminderOwner | null) {
  await changeRecord(store, record, () => owner);
}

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
  timeZone?: string,
  expectedOwnerId?: string,
): Promise<void> {
  return inReminderTurn(async () => {
    const store = await getStore();
    const known = await readReminderOwner(store);
    if (expectedOwnerId !== undefined && known?.ownerId !== expectedOwnerId) return;
    const owner = ownerId
      ? { ownerId, timeZone: timeZone ?? known?.timeZone ?? DEFAULT_TIMEZONE }
      : null;
    if (dequal(owner, known)) return;
    await requireNotifications()
      .then(clearReminders)
      .catch(() => undefined);
    await keepReminderOwner(store, owner);
  });
}
