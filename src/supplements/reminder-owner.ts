import { z } from 'zod';
import { oneAtATime } from '@/platform/in-turn';
import { logFailure } from '@/platform/log-failure';
import { removeNotifications } from '@/platform/notifications/plan';
import { isTimeZone } from '@/store/days';
import { getStore } from '@/store/get-store';
import { SUPPLEMENT_REMINDER_OWNER_KEY } from '@/store/keys';
import { changeRecord, readRecord, sharedRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { isReminder } from './reminder-notification';

const reminderOwner = z.object({
  ownerId: z.string().min(1),
  /** The time zone of the last plan; missing before the first one. */
  timeZone: z.string().refine(isTimeZone).optional().catch(undefined),
});
type SupplementNotificationOwner = z.output<typeof reminderOwner>;

/** The owner whose reminders are planned on the phone. */
const record = sharedRecord(SUPPLEMENT_REMINDER_OWNER_KEY, reminderOwner);

export const ownerState = (store: Store) => readRecord(store, record);

export const keepReminderOwner = (store: Store, owner: SupplementNotificationOwner | null) =>
  changeRecord(store, record, () => owner);

/** Runs changes of the owner, planning and button presses one at a time. */
export const inReminderTurn = oneAtATime();

export const clearReminders = () => removeNotifications(({ id }) => isReminder(id));

/**
 * Removes the reminders of the previous owner, so that only this one's can be planned. With
 * `expectedOwnerId` it does nothing if the reminders belong to another owner than that.
 */
export function setSupplementReminderOwner(
  ownerId: string | null,
  expectedOwnerId?: string,
): Promise<void> {
  return inReminderTurn(async () => {
    const store = await getStore();
    const known = await ownerState(store);
    if (expectedOwnerId !== undefined && known?.ownerId !== expectedOwnerId) return;
    if (ownerId === (known?.ownerId ?? null)) return;
    await clearReminders().catch(logFailure('removing the reminders of the previous owner'));
    await keepReminderOwner(store, ownerId ? { ownerId } : null);
  });
}
