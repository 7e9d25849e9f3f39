import { requireNotifications } from '@/platform/notifications/load';
import {
  DEFAULT_ACTION,
  type NotificationAnswer,
  type Notifications,
} from '@/platform/notifications/types';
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
import { inReminderTurn, readReminderOwner } from './reminder-owner';
import { syncSupplementReminderNotifications } from './reminder-schedule';

/** A press of one of a reminder's buttons. */
type SupplementReminderAction = Dose & {
  kind: 'taken' | 'snooze';
  date: DateKey;
  /** When the phone rang, in ms. */
  occurrenceAt: number;
  notificationId: string;
};

const KINDS = new Map<string, SupplementReminderAction['kind']>([
  [SUPPLEMENT_TAKEN_ACTION, 'taken'],
  [SUPPLEMENT_SNOOZE_ACTION, 'snooze'],
]);

/** Null for what is no reminder's. */
function doseOfAnswer({ notificationId, deliveredAt, data }: NotificationAnswer) {
  const payload = isReminder(notificationId) ? readPayload(data) : null;
  if (!payload) return null;
  const { ownerId, supplementId, time, occurrenceAt = deliveredAt ?? Date.now() } = payload;
  const date = dayOfReminder(payload, deliveredAt, timeZoneOfPhone());
  return { ownerId, supplementId, time, occurrenceAt, date };
}

/** Null for every other press. */
export function supplementActionFromResponse(
  answer: NotificationAnswer,
): SupplementReminderAction | null {
  const kind = KINDS.get(answer.actionId);
  const dose = doseOfAnswer(answer);
  return kind && dose ? { kind, ...dose, notificationId: answer.notificationId } : null;
}

/** Null for a press of its buttons, and for every other notification. */
export const tappedReminder = (answer: NotificationAnswer) =>
  answer.actionId === DEFAULT_ACTION ? doseOfAnswer(answer) : null;

/** Does what the button says. Whatever it was, the reminder has been answered. */
async function carryOut(store: Store, service: Notifications, action: SupplementReminderAction) {
  const { kind, ownerId, supplementId, time, date, occurrenceAt: at, notificationId } = action;
  const due = await readDueDoses(store, ownerId);
  const item = due.entryOf(action)?.item;
  if (item && (await due.isDue(action, date))) {
    if (kind === 'snooze') {
      await prepareReminders(service);
      await service.schedule(snoozeNotification(item, { date, time, at }));
    } else {
      const slot = reminderSlot(time);
      await logSupplement(store, { ownerId, supplementId, date, slot, status: 'taken' });
    }
  }
  await service.dismiss(notificationId);
}

/** Somebody else may have chosen otherwise on this phone since. */
async function areRemindersOn(store: Store, ownerId: string): Promise<boolean> {
  const settings = { ...DEFAULT_SETTINGS, ...(await readRecord(store, storedSettings)) };
  return settingsFor(settings, ownerId).notifications.supplements;
}

/** Plans the next months for whoever never opens the application. */
async function planAnew(store: Store) {
  const owner = await readReminderOwner(store);
  if (!owner) return;
  const isOn = await areRemindersOn(store, owner.ownerId);
  await syncSupplementReminderNotifications(store, owner.ownerId, timeZoneOfPhone(), isOn);
}

export const renewReminderPlan = () => withPersistentStore(planAnew);

/**
 * The press of a reminder's button, whether or not anything of the application is on the screen. The
 * same press may be delivered more than once.
 */
export const processReminderPress = (answer: NotificationAnswer) =>
  withPersistentStore(async (store) => {
    const action = supplementActionFromResponse(answer);
    if (!action) return;
    const service = await requireNotifications();
    await inReminderTurn(async () => {
      const isOwners = (await readReminderOwner(store))?.ownerId === action.ownerId;
      if (isOwners) await carryOut(store, service, action);
      else await service.dismiss(action.notificationId);
    });
    await planAnew(store);
  });
