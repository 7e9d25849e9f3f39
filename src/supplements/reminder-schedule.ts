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
import { renewPlanSoon } from './plan-renewal';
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
import {
  clearReminders,
  inReminderTurn,
  keepReminderOwner,
  readReminderOwner,
} from './reminder-owner';
import { reminderOccursOn } from './reminder-rules';
import { lastInstant, monthlyReminderOccurrences, reminderInstant } from './reminder-times';

export type ReminderSyncStatus =
  'scheduled' | 'no-permission' | 'capacity-exceeded' | 'stale-owner' | 'failed';

/** What was put off is not planned anew. */
const isPlanned = (id: string) => isReminder(id) && !isSnooze(id);

/** Takes away what would remind of nothing, or whose buttons would do nothing. */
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
      payload &&
      due.isNamed(payload) &&
      (await due.isDue(payload, dayOfReminder(payload, deliveredAt, timeZone)));
    if (!isWanted) await service.dismiss(id);
  }
}

const MINUTE_MS = 60_000;
const LATEST_MS = 60 * MINUTE_MS;

/** What the phone has still to ring for an hour that is over, by its id; with the day if it has one. */
type Waiting = ReadonlyMap<string, DateKey | undefined>;

/**
 * Without the right to exact times the phone may ring late. The last minute before an hour counts as
 * over, too: it may strike while the plan is made.
 */
async function readWaiting(
  scheduled: readonly ScheduledNotification[],
  due: DueDoses,
  timeZone: string,
  hasMoved: boolean,
): Promise<Waiting> {
  const now = Date.now();
  const soon = now + MINUTE_MS;
  const waiting = new Map<string, DateKey | undefined>();
  for (const { id, data } of scheduled) {
    const payload = isPlanned(id) ? readPayload(data) : null;
    if (!payload || !due.isNamed(payload)) continue;
    const hour = payload.date
      ? reminderInstant(payload.date, payload.time, timeZone)
      : lastInstant(payload.time, timeZone, soon);
    const { date = dateKeyOf(new Date(hour), timeZone), occurrenceAt = hour } = payload;
    // After a flight, what repeats has to follow the clock there.
    const isOfThatDay = payload.date || (!hasMoved && repeatsOn(id, payload, dayOfWeek(date)));
    const isOver = hour <= soon && occurrenceAt > now - LATEST_MS;
    if (isOver && isOfThatDay && (await due.isDue(payload, date))) waiting.set(id, payload.date);
  }
  return waiting;
}

/**
 * The next days whose dose was taken before its hour, or rings by itself. After a flight it may be
 * that of tomorrow.
 */
async function daysLeftOut(
  { reminder, item }: ReminderEntry,
  time: string,
  due: DueDoses,
  waiting: Waiting,
  timeZone: string,
): Promise<DateKey[]> {
  const today = dateKeyOf(new Date(), timeZone);
  const dose = doseOf(item, time);
  const leftOut: DateKey[] = [];
  for (const date of [today, addDays(today, 1)]) {
    if (!reminderOccursOn(reminder, date)) continue;
    const isToCome = reminderInstant(date, time, timeZone) > Date.now();
    const isPlannedFor = !waiting.has(datedId(dose, date)) && (await due.isDue(dose, date));
    if (isToCome && !isPlannedFor) leftOut.push(date);
  }
  return leftOut;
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

/** A flight may skip the hour of a dose. It rings when it would have where the phone was before. */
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

const HALF_A_YEAR_IN_WEEKS = 26;

/**
 * Every hour repeats by itself, however long nobody opens the application. What repeats cannot leave
 * out a dose that was taken before its hour: then its weekday rings by dates, until the next plan.
 * Null when the phone has no room for it.
 */
async function plan(
  due: DueDoses,
  waiting: Waiting,
  room: number,
  timeZone: string,
  zoneBefore?: string,
): Promise<{ planned: NotificationRequest[]; runsOut: boolean } | null> {
  const planned = await planSkipped(due, timeZone, zoneBefore);
  const ahead: { entry: ReminderEntry; time: string; date: DateKey }[] = [];
  for (const entry of due.entries) {
    const { reminder, item } = entry;
    if (reminder.frequency === 'monthly') {
      planned.push(...(await planByMonth(entry, due, timeZone)));
      continue;
    }
    for (const time of reminder.times) {
      const leftOut = await daysLeftOut(entry, time, due, waiting, timeZone);
      const weekdays = leftOut.map(dayOfWeek);
      const others = reminder.weekdays.filter((day) => !weekdays.includes(day));
      // A weekday's entry that waits stays: next week it would ring beside one of every day.
      const areSeparate = others.some((day) => waiting.has(weeklyId(doseOf(item, time), day)));
      planned.push(...repeatingNotifications(item, time, others, areSeparate));
      ahead.push(...leftOut.map((date) => ({ entry, time, date })));
    }
  }
  if (planned.length + ahead.length > room) return null;

  const weeks = Math.min(HALF_A_YEAR_IN_WEEKS, (room - planned.length) / ahead.length);
  for (const { entry, time, date } of ahead) {
    for (let week = 1; week <= weeks; week += 1) {
      const later = addDays(date, 7 * week);
      const at = reminderInstant(later, time, timeZone);
      planned.push(datedNotification(entry.item, { date: later, time, at }));
    }
  }
  return { planned, runsOut: ahead.length > 0 };
}

async function synchronise(
  store: Store,
  ownerId: string,
  timeZone: string,
  isSwitchedOn: boolean,
): Promise<ReminderSyncStatus> {
  // A press could be written nowhere.
  if (!store.keepsRecords) return 'failed';
  const service = await requireNotifications();
  const owner = await readReminderOwner(store);
  if (owner?.ownerId !== ownerId) return 'stale-owner';
  if (owner.timeZone !== timeZone) await keepReminderOwner(store, { ownerId, timeZone });
  if (!isSwitchedOn) {
    await clearReminders(service);
    return 'scheduled';
  }

  const due = await readDueDoses(store, ownerId);
  // First of all: a removed medicine must not ring, even if the new plan fails.
  await removeOutdated(service, due, timeZone);
  const isAllowed = (await service.readPermission()).granted;
  if (due.entries.length === 0 || !isAllowed) await renewPlanSoon(false);
  if (due.entries.length === 0) return 'scheduled';
  if (!isAllowed) return 'no-permission';

  await prepareReminders(service);
  const before = await service.scheduled();
  const room = MAX_SCHEDULED - before.filter(({ id }) => !isPlanned(id)).length;
  const hasMoved = (owner.timeZone ?? timeZone) !== timeZone;
  const waiting = await readWaiting(before, due, timeZone, hasMoved);
  const next = await plan(due, waiting, room, timeZone, owner.timeZone);
  if (!next) return 'capacity-exceeded';

  // Should the phone end the application before the plan is whole, it is made again.
  if (next.runsOut) await renewPlanSoon(true);
  // Planned anew, it would begin with the next dose.
  const isKept = (id: string) =>
    waiting.has(id) && (waiting.get(id) !== undefined || next.planned.some((one) => one.id === id));
  await replaceScheduled(
    service,
    next.planned.filter(({ id }) => !isKept(id)),
    (id) => isPlanned(id) && !isKept(id),
  );
  if (!next.runsOut) await renewPlanSoon(false);
  return 'scheduled';
}

/** Makes the phone ring for the owner's stored reminders, and for nothing else. */
export function syncSupplementReminderNotifications(
  store: Store,
  ownerId: string,
  timeZone: string,
  isSwitchedOn: boolean,
): Promise<ReminderSyncStatus> {
  return inReminderTurn(() => synchronise(store, ownerId, timeZone, isSwitchedOn)).catch(
    () => 'failed',
  );
}
