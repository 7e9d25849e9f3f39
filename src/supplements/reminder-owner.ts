import { z } from 'zod';
import { oneAtATime } from '@/platform/in-turn';
import { requireNotifications } from '@/platform/notifications/load';
import { removeNotifications } from '@/platform/notifications/plan';
import type { Notifications } from '@/platform/notifications/types';
import { isTimeZone } from '@/store/days';
import { getStore } from '@/store/get-store';
import { SUPPLEMENT_REMINDER_OWNER_KEY } from '@/store/keys';
import { changeRecord, readRecord, sharedRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { renewPlanSoon } from './plan-renewal';
import { isReminder } from './reminder-notification';

const reminderOwner = z.object({
  ownerId: z.string().min(1),
  /** Where the phone was when they were planned last; unknown before the first plan. */
  timeZone: z.string().refine(isTimeZone).optional().catch(undefined),
});
type ReminderOwner = z.output<typeof reminderOwner>;

/** Whose reminders are on the phone. */
const record = sharedRecord(SUPPLEMENT_REMINDER_OWNER_KEY, reminderOwner);

export const readReminderOwner = (store: Store) => readRecord(store, record);

export const keepReminderOwner = (store: Store, owner: ReminderOwner | null) =>
  changeRecord(store, record, () => owner);

/** A change of owner, a new plan and the press of a button never come between one another. */
export const inReminderTurn = oneAtATime();

export async function clearReminders(service: Notifications) {
  await removeNotifications(service, ({ id }) => isReminder(id));
  await renewPlanSoon(false);
}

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
    if (expectedOwnerId !== undefined && known?.ownerId !== expectedOwnerId) return;
    if (ownerId === (known?.ownerId ?? null)) return;
    await requireNotifications()
      .then(clearReminders)
      .catch(() => undefined);
    await keepReminderOwner(store, ownerId ? { ownerId } : null);
  });
}
