import { notifications } from '@/platform/notifications';
import type { NotificationAnswer } from '@/platform/notifications/types';
import { type DateKey, timeZoneOfPhone } from '@/store/days';
import { settingsFor } from '@/store/owner-settings';
import { withPersistentStore } from '@/store/persistent-store';
import { readRecord } from '@/store/records';
import { DEFAULT_SETTINGS, storedSettings } from '@/store/settings';
import { logSupplement } from '@/store/supplement-logs';
import type { Store } from '@/store/types';
import { reminderSlot } from './doses';
import { readDueDoses } from './due-doses';
import {
  type Dose,
  dayOfReminder,
  isReminder,
  prepareReminders,
  readPayload,
  SUPPLEMENT_SNOOZE_ACTION,
  SUPPLEMENT_TAKEN_ACTION,
  snoozeNotification,
} from './reminder-notification';
import { inReminderTurn, ownerState } from './reminder-owner';
import { syncSupplementReminderNotifications } from './reminder-schedule';

/** A pressed button of a reminder's notification. */
type SupplementReminderAction = Dose & {
  kind: 'taken' | 'snooze';
  date: DateKey;
  /** When the reminder rang, in ms. */
  occurrenceAt: number;
  notificationId: string;
};

const KINDS = new Map<string, SupplementReminderAction['kind']>([
  [SUPPLEMENT_TAKEN_ACTION, 'taken'],
  [SUPPLEMENT_SNOOZE_ACTION, 'snooze'],
]);

/** Null unless a button of a reminder was pressed, also for a tap on the notification itself. */
export function supplementActionFromResponse({
  actionId,
  notificationId,
  deliveredAt,
  data,
}: NotificationAnswer): SupplementReminderAction | null {
  const kind = KINDS.get(actionId);
  const payload = isReminder(notificationId) ? readPayload(data) : null;
  if (!kind || !payload) return null;
  const { ownerId, supplementId, time, occurrenceAt = deliveredAt ?? Date.now() } = payload;
  const date = dayOfReminder(payload, deliveredAt, timeZoneOfPhone());
  return { kind, ownerId, supplementId, time, date, occurrenceAt, notificationId };
}

/** Logs or snoozes the dose, if it is still due. */
async function applyAction(store: Store, action: SupplementReminderAction) {
  const { kind, ownerId, supplementId, time, date, occurrenceAt: at } = action;
  const due = await readDueDoses(store, ownerId);
  const item = due.entryOf(action)?.item;
  const state = await due.stateOf(action, date);
  if (!item || state === 'unplanned') return 'ignored';
  if (state === 'settled') return 'already-taken';
  if (kind === 'snooze') {
    await prepareReminders();
    await notifications.schedule(snoozeNotification(item, { date, time, at }));
    return 'snoozed';
  }
  const slot = reminderSlot(time);
  await logSupplement(store, { ownerId, supplementId, date, slot, status: 'taken' });
  return 'taken';
}

/** Reads this owner's own choice: the stored settings may be those of another account. */
async function areRemindersOn(store: Store, ownerId: string): Promise<boolean> {
  const settings = { ...DEFAULT_SETTINGS, ...(await readRecord(store, storedSettings)) };
  return settingsFor(settings, ownerId).notifications.supplements;
}

/** Plans again after a press, so that reminders go on while the application stays closed. */
async function replan(store: Store) {
  const owner = await ownerState(store);
  if (!owner) return;
  const isOn = await areRemindersOn(store, owner.ownerId);
  await syncSupplementReminderNotifications(store, owner.ownerId, timeZoneOfPhone(), isOn);
}

async function processSupplementReminderAction(store: Store, answer: NotificationAnswer) {
  const action = supplementActionFromResponse(answer);
  if (!action) return 'ignored';
  const result = await inReminderTurn(async () => {
    const isOwners = (await ownerState(store))?.ownerId === action.ownerId;
    const applied = isOwners ? await applyAction(store, action) : 'ignored';
    await notifications.dismiss(action.notificationId);
    return applied;
  });
  await replan(store);
  return result;
}

/**
 * Handles the press of a reminder's button, with the application open or closed. The phone may deliver
 * the same press more than once.
 */
export const runSupplementReminderTask = (answer: NotificationAnswer) =>
  withPersistentStore((store) => processSupplementReminderAction(store, answer));
