import { readDevicePermission } from '@/permissions/device-permissions';
import { logFailure } from '@/platform/log-failure';
import { requireNotifications } from '@/platform/notifications/load';
import { MAX_SCHEDULED, replaceScheduled } from '@/platform/notifications/plan';
import type {
  NotificationRequest,
  Notifications,
  ScheduledNotification,
} from '@/platform/notifications/types';
import { addDays, type DateKey, dateKeyOf, dayOfWeek } from '@/store/days';
import type { Store } from '@/store/types';
import { type DueDoses, type ReminderEntry, readDueDoses } from './due-doses';
import {
  datedId,
  datedNotification,
  dayOfReminder,
  doseOf,
  isReminder,
  isSnooze,
  prepareReminders,
  readPayload,
  repeatingNotifications,
  repeatsOn,
  weeklyId,
} from './reminder-notification';
import { clearReminders, inReminderTurn, keepReminderOwner, ownerState } from './reminder-owner';
import { reminderOccursOn } from './reminder-rules';
import { lastInstant, monthlyReminderOccurrences, reminderInstant } from './reminder-times';

export type ReminderSyncStatus =
  'scheduled' | 'no-permission' | 'capacity-exceeded' | 'stale-owner' | 'failed';

/** Snoozes are not part of the plan. */
const isPlanned = (id: string) => isReminder(id) && !isSnooze(id);

/** Removes notifications of deleted supplements, and those whose dose is no longer due. */
async function removeOutdated(service: Notifications, due: DueDoses, timeZone: string) {
  for (const { id, data } of await service.scheduled()) {
    if (!isReminder(id)) continue;
    const payload = readPayload(data);
    const isWanted =
      payload &&
      due.entryOf(payload) &&
      (isPlanned(id) || (await due.isDue(payload, dayOfReminder(payload, null, timeZone))));
    if (!isWanted) await service.cancel(id);
  }
  for (const { id, data, deliveredAt } of await service.presented()) {
    if (!isReminder(id)) continue;
    const payload = readPayload(data);
    const isWanted =
      payload && (await due.isDue(payload, dayOfReminder(payload, deliveredAt, timeZone)));
    if (!isWanted) await service.dismiss(id);
  }
}

const MINUTE_MS = 60_000;
const MAX_DELAY_MS = 60 * MINUTE_MS;

/** The ids of notifications that are due but have not rung yet, with the date of those for one day. */
type Overdue = ReadonlyMap<string, DateKey | undefined>;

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

/**
 * The days that the repeating notification has to leave out, because their dose is already logged or
 * has a notification of its own. After a change of time zone this may concern tomorrow too.
 */
async function excludedDays(
  { reminder, item }: ReminderEntry,
  time: string,
  due: DueDoses,
  overdue: Overdue,
  timeZone: string,
): Promise<DateKey[]> {
  const today = dateKeyOf(new Date(), timeZone);
  const dose = doseOf(item, time);
  const excluded: DateKey[] = [];
  for (const date of [today, addDays(today, 1)]) {
    if (!reminderOccursOn(reminder, date)) continue;
    const isToCome = reminderInstant(date, time, timeZone) > Date.now();
    const isPlannedFor = !overdue.has(datedId(dose, date)) && (await due.isDue(dose, date));
    if (isToCome && !isPlannedFor) excluded.push(date);
  }
  return excluded;
}

async function planByMonth({ reminder, item }: ReminderEntry, due: DueDoses, timeZone: string) {
  const planned: NotificationRequest[] = [];
  for (const occurrence of monthlyReminderOccurrences(reminder, timeZone)) {
    const { date, time } = occurrence;
    if (await due.isDue(doseOf(item, time), date))
      planned.push(datedNotification(item, occurrence));
  }
  return planned;
}

/** Doses whose time was skipped by a change of time zone ring at their time in the previous zone. */
async function planSkipped(due: DueDoses, timeZone: string, zoneBefore = timeZone) {
  if (zoneBefore === timeZone) return [];
  const today = dateKeyOf(new Date(), timeZone);
  const planned: NotificationRequest[] = [];
  for (const { reminder, item } of due.entries) {
    for (const date of [addDays(today, -1), today]) {
      for (const time of reminderOccursOn(reminder, date) ? reminder.times : []) {
        const at = reminderInstant(date, time, zoneBefore);
        const isSkipped = at > Date.now() && reminderInstant(date, time, timeZone) <= Date.now();
        if (isSkipped && (await due.isDue(doseOf(item, time), date))) {
          planned.push(datedNotification(item, { date, time, at }));
        }
      }
    }
  }
  return planned;
}

const MAX_WEEKS_AHEAD = 26;
/** Not filled by planning further ahead: eight wake alarms on every day of the week may be added. */
const ROOM_FOR_ALARMS = 56;

/**
 * Plans repeating notifications, which go on ringing while the application stays closed. They can't
 * leave out a single dose that was taken early: its weekday gets notifications for single dates
 * instead, until the next plan. Null if the phone has no room for all of them.
 */
async function plan(
  due: DueDoses,
  overdue: Overdue,
  room: number,
  timeZone: string,
  zoneBefore?: string,
): Promise<NotificationRequest[] | null> {
  const planned = await planSkipped(due, timeZone, zoneBefore);
  const byDate: { entry: ReminderEntry; time: string; date: DateKey }[] = [];
  for (const entry of due.entries) {
    const { reminder, item } = entry;
    if (reminder.frequency === 'monthly') {
      planned.push(...(await planByMonth(entry, due, timeZone)));
      continue;
    }
    for (const time of reminder.times) {
      const excluded = await excludedDays(entry, time, due, overdue, timeZone);
      const weekdays = excluded.map(dayOfWeek);
      const others = reminder.weekdays.filter((day) => !weekdays.includes(day));
      // An overdue weekly notification stays planned. Next week it would ring beside a daily one.
      const areSeparate = others.some((day) => overdue.has(weeklyId(doseOf(item, time), day)));
      planned.push(...repeatingNotifications(item, time, others, areSeparate));
      byDate.push(...excluded.map((date) => ({ entry, time, date })));
    }
  }
  if (planned.length + byDate.length > room) return null;

  const spare = room - ROOM_FOR_ALARMS - planned.length;
  const weeks = Math.min(MAX_WEEKS_AHEAD, Math.max(1, spare / byDate.length));
  for (const { entry, time, date } of byDate) {
    for (let week = 1; week <= weeks; week += 1) {
      const later = addDays(date, 7 * week);
      const at = reminderInstant(later, time, timeZone);
      planned.push(datedNotification(entry.item, { date: later, time, at }));
    }
  }
  return planned;
}

async function synchronise(
  store: Store,
  ownerId: string,
  timeZone: string,
  isSwitchedOn: boolean,
): Promise<ReminderSyncStatus> {
  // Without a database, a pressed dose could not be logged.
  if (!store.keepsRecords) return 'failed';
  const service = await requireNotifications();
  const owner = await ownerState(store);
  if (owner?.ownerId !== ownerId) return 'stale-owner';
  if (owner.timeZone !== timeZone) await keepReminderOwner(store, { ownerId, timeZone });
  if (!isSwitchedOn) {
    await clearReminders(service);
    return 'scheduled';
  }

  const due = await readDueDoses(store, ownerId);
  // Comes first, so that a removed medicine doesn't ring even if the new plan fails.
  await removeOutdated(service, due, timeZone);
  if (due.entries.length === 0) return 'scheduled';
  if (!(await service.readPermission()).granted) return 'no-permission';

  await prepareReminders(service);
  const before = await service.scheduled();
  const room = MAX_SCHEDULED - before.filter(({ id }) => !isPlanned(id)).length;
  const hasMoved = (owner.timeZone ?? timeZone) !== timeZone;
  const overdue = await readOverdue(before, due, timeZone, hasMoved);
  const planned = await plan(due, overdue, room, timeZone, owner.timeZone);
  if (!planned) return 'capacity-exceeded';

  // Scheduled again, an overdue notification would not ring before the next dose.
  const isKept = (id: string) =>
    overdue.has(id) && (overdue.get(id) !== undefined || planned.some((one) => one.id === id));
  await replaceScheduled(
    service,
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
