import { requireNotifications } from '@/platform/notifications/load';
import {
  DEFAULT_ACTION,
  type NotificationAnswer,
  type Notifications,
} from '@/platform/notifications/types';
import { type DateKey, timeZoneOfPhone } from '@/store/days';
import { withKeptRecord } from '@/store/kept-record';
import { settingsFor } from '@/store/owner-settings';
import { readRecord } from '@/store/records';
import { DEFAULT_SETTINGS, storedSettings } from '@/store/settings';
import { logSupplement } from '@/store/supplement-logs';
import type { SupplementRow } from '@/store/tables/supplements';
import type { Store } from '@/store/types';
import { reminderSlot } from './doses';
import { readDueDoses } from './due-doses';
import {
  type Dose,
  dayOfReminder,
  doseInTray,
  isReminder,
  prepareReminders,
  readPayload,
  SUPPLEMENT_SNOOZE_ACTION,
  SUPPLEMENT_SNOOZE_SECONDS,
  SUPPLEMENT_TAKEN_ACTION,
  snoozeNotification,
} from './reminder-notification';
import { inReminderTurn, readReminderOwner } from './reminder-owner';
import { syncSupplementReminderNotifications } from './reminder-schedule';
import { reminderInstant, type SupplementOccurrence } from './reminder-times';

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

/**
 * Takes what was answered out of the tray, along with the medicine's earlier doses: after the latest
 * one, nobody is invited to take a second.
 */
async function dismissAnswered(
  service: Notifications,
  item: SupplementRow,
  { date, time }: Pick<SupplementOccurrence, 'date' | 'time'>,
) {
  for (const entry of await service.presented()) {
    const isOfItem = isReminder(entry.id) && readPayload(entry.data)?.supplementId === item.id;
    if (isOfItem && doseInTray(entry, timeZoneOfPhone()) <= `${date} ${time}`) {
      await service.dismiss(entry.id);
    }
  }
}

/** The phone reminds of the dose once more, instead of what the tray holds of it. */
async function putOff(
  service: Notifications,
  item: SupplementRow,
  occurrence: SupplementOccurrence,
  seconds: number,
) {
  await prepareReminders(service);
  await service.schedule(snoozeNotification(item, occurrence, seconds));
  await dismissAnswered(service, item, occurrence);
}

/** Does what the button says. Whatever it was, the reminder has been answered. */
async function carryOut(store: Store, service: Notifications, action: SupplementReminderAction) {
  const { kind, ownerId, supplementId, time, date, occurrenceAt: at, notificationId } = action;
  const due = await readDueDoses(store, ownerId, timeZoneOfPhone());
  const item = due.entryOf(action)?.item;
  if (item && (await due.isDue(action, date))) {
    if (kind === 'snooze') {
      await putOff(service, item, { date, time, at }, SUPPLEMENT_SNOOZE_SECONDS);
    } else {
      const slot = reminderSlot(time);
      await logSupplement(store, { ownerId, supplementId, date, slot, status: 'taken' });
      await dismissAnswered(service, item, action);
    }
  }
  await service.dismiss(notificationId);
}

/** Somebody else may have chosen otherwise on this phone since. */
async function areRemindersOn(store: Store, ownerId: string): Promise<boolean> {
  const settings = { ...DEFAULT_SETTINGS, ...(await readRecord(store, storedSettings)) };
  return settingsFor(settings, ownerId).notifications.supplements;
}

/**
 * The press of a reminder's button, whether or not anything of the application is on the screen. The
 * same press may be delivered more than once.
 */
export const processReminderPress = (answer: NotificationAnswer) =>
  withKeptRecord(async (store) => {
    const action = supplementActionFromResponse(answer);
    if (!action) return;
    const { ownerId } = action;
    const service = await requireNotifications();
    await inReminderTurn(async () => {
      const isOwners = (await readReminderOwner(store)) === ownerId;
      if (isOwners) await carryOut(store, service, action);
      else await service.dismiss(action.notificationId);
    });
    // Whoever only presses the buttons never opens the application, which plans the next months.
    const isOn = await areRemindersOn(store, ownerId);
    await syncSupplementReminderNotifications(store, ownerId, timeZoneOfPhone(), isOn);
  });

const LATER_SECONDS = 1800;

/**
 * For a dose of today that was put off on the screen: when the phone reminds of it, in ms. Null when
 * it does not.
 */
export async function remindLater(
  item: SupplementRow,
  date: DateKey,
  time: string,
): Promise<number | null> {
  const service = await requireNotifications();
  if (!(await service.readPermission()).granted) return null;
  const at = reminderInstant(date, time, timeZoneOfPhone());
  // Its own hour is still to come.
  if (at > Date.now()) return at;
  await inReminderTurn(() => putOff(service, item, { date, time, at }, LATER_SECONDS));
  return Date.now() + LATER_SECONDS * 1000;
}
