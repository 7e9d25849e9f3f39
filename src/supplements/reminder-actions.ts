import { requireNotifications } from '@/platform/notifications/load';
import {
  DEFAULT_ACTION,
  type NotificationAnswer,
  type Notifications,
  type PresentedNotification,
} from '@/platform/notifications/types';
import type { DateKey } from '@/store/days';
import { getStore } from '@/store/get-store';
import { withKeptRecord } from '@/store/kept-record';
import { getSupplementLogs, logSupplement } from '@/store/supplement-logs';
import { getSupplements } from '@/store/supplements';
import type { Store } from '@/store/types';
import { isSettled, reminderSlot } from './doses';
import {
  type Dose,
  datedId,
  isReminder,
  prepareReminders,
  readPayload,
  SUPPLEMENT_SNOOZE_ACTION,
  SUPPLEMENT_TAKEN_ACTION,
  snoozeId,
  snoozeNotification,
} from './reminder-notification';
import { inReminderTurn, readReminderOwner } from './reminder-owner';
import { reminderOccursOn, reminderTime } from './reminder-rules';
import { syncSupplementReminderNotifications } from './reminder-schedule';
import { dayOfOccurrence } from './reminder-times';
import { getSupplementReminders } from './supplement-reminders';

/** A press of one of a reminder's buttons. */
type SupplementReminderAction = Dose & {
  kind: 'taken' | 'snooze';
  /** When the phone rang, in ms. */
  occurrenceAt: number;
  notificationId: string;
};

const KINDS = new Map<string, SupplementReminderAction['kind']>([
  [SUPPLEMENT_TAKEN_ACTION, 'taken'],
  [SUPPLEMENT_SNOOZE_ACTION, 'snooze'],
]);

/** Null for every other press. */
export function supplementActionFromResponse({
  actionId,
  notificationId,
  deliveredAt,
  data,
}: NotificationAnswer): SupplementReminderAction | null {
  const kind = KINDS.get(actionId);
  const payload = readPayload(data);
  if (!kind || !payload || !isReminder(notificationId)) return null;
  const { ownerId, supplementId, time, occurrenceAt = deliveredAt ?? Date.now() } = payload;
  return { kind, ownerId, supplementId, time, occurrenceAt, notificationId };
}

/** Null for a press of its buttons, and for every other notification. */
export function ownerOfTappedReminder(answer: NotificationAnswer): string | null {
  const isTap = answer.actionId === DEFAULT_ACTION && isReminder(answer.notificationId);
  return (isTap && readPayload(answer.data)?.ownerId) || null;
}

async function dismissOccurrence(
  service: Notifications,
  { ownerId, supplementId, time }: Dose,
  date: DateKey,
  timeZone: string,
) {
  const isOfDose = ({ id, data, deliveredAt }: PresentedNotification) => {
    const payload = isReminder(id) ? readPayload(data) : null;
    if (payload?.ownerId !== ownerId || payload.supplementId !== supplementId) return false;
    const rangAt = payload.occurrenceAt ?? deliveredAt ?? Date.now();
    return payload.time === time && dayOfOccurrence(rangAt, time, timeZone) === date;
  };
  for (const entry of (await service.presented()).filter(isOfDose)) await service.dismiss(entry.id);
}

/** A dose that was taken or skipped needs no reminder any more. */
async function removeRemindersOfDose(
  service: Notifications,
  dose: Dose,
  date: DateKey,
  timeZone: string,
) {
  await service.cancel(snoozeId(dose, date));
  await service.cancel(datedId(dose, date));
  await dismissOccurrence(service, dose, date, timeZone);
}

/** Does what the button says; true when that has logged a dose. */
async function carryOut(
  store: Store,
  service: Notifications,
  answer: NotificationAnswer,
): Promise<boolean> {
  const action = supplementActionFromResponse(answer);
  const owner = await readReminderOwner(store);
  if (!action || action.ownerId !== owner?.ownerId) return false;
  const { ownerId, supplementId, time, occurrenceAt } = action;
  const { timeZone } = owner;
  const item = (await getSupplements(store, ownerId)).find(({ id }) => id === supplementId);
  const reminders = await getSupplementReminders(store, ownerId);
  const reminder = reminders.find((reminder) => reminder.supplementId === supplementId);
  const date = dayOfOccurrence(occurrenceAt, time, timeZone);
  const isPlanned = reminder?.times.includes(time) && reminderOccursOn(reminder, date);
  if (!item || !isPlanned) return false;

  const slot = reminderSlot(time);
  const logs = await getSupplementLogs(store, ownerId, date);
  const isDone = isSettled(
    logs.find((log) => log.supplementId === supplementId && log.slot === slot),
  );
  if (action.kind === 'snooze' && !isDone) {
    await prepareReminders(service);
    await service.schedule(snoozeNotification(item.name, action, date, occurrenceAt));
    await dismissOccurrence(service, action, date, timeZone);
    return false;
  }
  if (!isDone) await logSupplement(store, { ownerId, supplementId, date, slot, status: 'taken' });
  await removeRemindersOfDose(service, action, date, timeZone);
  return !isDone;
}

/**
 * The press of a reminder's button, whether or not anything of the application is on the screen. The
 * same press may be delivered more than once.
 */
export const processReminderPress = (answer: NotificationAnswer) =>
  withKeptRecord(async (store) => {
    const service = await requireNotifications();
    const hasLogged = await inReminderTurn(() => carryOut(store, service, answer));
    // Whoever only presses the buttons never opens the application, which plans the next weeks.
    const owner = hasLogged ? await readReminderOwner(store) : null;
    if (owner) {
      await syncSupplementReminderNotifications(store, owner.ownerId, owner.timeZone, true);
    }
  });

/** For a dose that was logged by hand: the phone does not ask for it again. */
export async function clearSupplementReminderAfterManualTaken(
  ownerId: string,
  supplementId: string,
  time: string,
  date: DateKey,
  timeZone: string,
): Promise<void> {
  if (!reminderTime.safeParse(time).success) return;
  const service = await requireNotifications();
  const owner = await readReminderOwner(await getStore());
  if (owner?.ownerId !== ownerId) return;
  await removeRemindersOfDose(service, { ownerId, supplementId, time }, date, timeZone);
}
