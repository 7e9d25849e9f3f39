import { readDevicePermission } from '@/permissions/device-permissions';
import { logFailure } from '@/platform/log-failure';
import { notifications } from '@/platform/notifications';
import { MAX_SCHEDULED, replaceScheduled } from '@/platform/notifications/plan';
import type { ScheduledNotification } from '@/platform/notifications/types';
import { MINUTE_MS } from '@/platform/time-units';
import { type DateKey, dateKeyOf, dayOfWeek } from '@/store/days';
import type { Store } from '@/store/types';
import { type DueDoses, readDueDoses } from './due-doses';
import {
  dayOfReminder,
  isReminder,
  isSnooze,
  prepareReminders,
  readPayload,
  repeatsOn,
} from './reminder-notification';
import { clearReminders, inReminderTurn, keepReminderOwner, ownerState } from './reminder-owner';
import { type Overdue, planReminders } from './reminder-plan';
import { lastInstant, reminderInstant } from './reminder-times';

export type ReminderSyncStatus =
  'scheduled' | 'no-permission' | 'capacity-exceeded' | 'stale-owner' | 'failed';

/** Snoozes are not part of the plan. */
const isPlanned = (id: string) => isReminder(id) && !isSnooze(id);

/** Removes notifications of deleted supplements, and those whose dose is no longer due. */
async function removeOutdated(due: DueDoses, timeZone: string) {
  for (const { id, data } of await notifications.scheduled()) {
    if (!isReminder(id)) continue;
    const payload = readPayload(data);
    const isWanted =
      payload &&
      due.entryOf(payload) &&
      (isPlanned(id) || (await due.isDue(payload, dayOfReminder(payload, null, timeZone))));
    if (!isWanted) await notifications.cancel(id);
  }
  for (const { id, data, deliveredAt } of await notifications.presented()) {
    if (!isReminder(id)) continue;
    const payload = readPayload(data);
    const isWanted =
      payload && (await due.isDue(payload, dayOfReminder(payload, deliveredAt, timeZone)));
    if (!isWanted) await notifications.dismiss(id);
  }
}

const MAX_DELAY_MS = 60 * MINUTE_MS;

/**
 * Without the permission for exact alarms the phone may ring late. With it, nothing is late, unless
 * "force stop" has removed the alarm. Notifications of the next minute are included, since they may
 * ring while the plan is made.
 */
async function readOverdue(
  scheduled: readonly ScheduledNotification[],
  due: DueDoses,
  timeZone: string,
  hasMoved: boolean,
): Promise<Overdue> {
  const isExact = (await readDevicePermission('exactAlarm')) === 'granted';
  const now = Date.now();
  const soon = now + MINUTE_MS;
  const earliest = now - (isExact ? MINUTE_MS : MAX_DELAY_MS);
  const overdue = new Map<string, DateKey | undefined>();
  for (const { id, data } of scheduled) {
    const payload = isPlanned(id) ? readPayload(data) : null;
    const name = payload && due.entryOf(payload)?.item.name;
    // One that shows an earlier name is planned again.
    if (!payload || (payload.name ?? name) !== name) continue;
    const hour = payload.date
      ? reminderInstant(payload.date, payload.time, timeZone)
      : lastInstant(payload.time, timeZone, soon);
    const { date = dateKeyOf(new Date(hour), timeZone), occurrenceAt = hour } = payload;
    // In another time zone, repeating notifications have to follow its local time.
    const isOfThatDay = payload.date || (!hasMoved && repeatsOn(id, payload, dayOfWeek(date)));
    const isOver = hour <= soon && occurrenceAt > earliest;
    if (isOver && isOfThatDay && (await due.isDue(payload, date))) overdue.set(id, payload.date);
  }
  return overdue;
}

async function synchronise(
  store: Store,
  ownerId: string,
  timeZone: string,
  isSwitchedOn: boolean,
): Promise<ReminderSyncStatus> {
  // Without a database, a pressed dose could not be logged.
  if (!store.keepsRecords) return 'failed';
  const owner = await ownerState(store);
  if (owner?.ownerId !== ownerId) return 'stale-owner';
  if (owner.timeZone !== timeZone) await keepReminderOwner(store, { ownerId, timeZone });
  if (!isSwitchedOn) {
    await clearReminders();
    return 'scheduled';
  }

  const due = await readDueDoses(store, ownerId);
  // Comes first, so that a removed medicine doesn't ring even if the new plan fails.
  await removeOutdated(due, timeZone);
  if (due.entries.length === 0) return 'scheduled';
  if (!(await notifications.readPermission()).granted) return 'no-permission';

  await prepareReminders();
  const before = await notifications.scheduled();
  const room = MAX_SCHEDULED - before.filter(({ id }) => !isPlanned(id)).length;
  const { timeZone: zoneBefore = timeZone } = owner;
  const overdue = await readOverdue(before, due, timeZone, zoneBefore !== timeZone);
  const planned = await planReminders(due, overdue, room, timeZone, zoneBefore);
  if (!planned) return 'capacity-exceeded';

  // Scheduled again, an overdue notification would not ring before the next dose.
  const isKept = (id: string) =>
    overdue.has(id) && (overdue.get(id) !== undefined || planned.some((one) => one.id === id));
  await replaceScheduled(
    planned.filter(({ id }) => !isKept(id)),
    (id) => isPlanned(id) && !isKept(id),
  );
  return 'scheduled';
}

/** Schedules notifications for the owner's stored reminders, and cancels all others. Never rejects. */
export function syncSupplementReminderNotifications(
  store: Store,
  ownerId: string,
  timeZone: string,
  isSwitchedOn: boolean,
): Promise<ReminderSyncStatus> {
  return inReminderTurn(() => synchronise(store, ownerId, timeZone, isSwitchedOn)).catch(
    (error) => {
      logFailure('planning the reminders')(error);
      return 'failed';
    },
  );
}
