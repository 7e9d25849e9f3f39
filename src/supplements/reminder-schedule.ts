import { readDevicePermission } from '@/permissions/device-permissions';
import { requireNotifications } from '@/platform/notifications/load';
import { forgetPlans, planOnly } from '@/platform/notifications/plan';
import type {
  NotificationRequest,
  Notifications,
  ScheduledNotification,
} from '@/platform/notifications/types';
import { addDays, type DateKey, dateKeyOf, dayOfWeek } from '@/store/days';
import type { Store } from '@/store/types';
import { type DueDoses, type ReminderEntry, readDueDoses } from './due-doses';
import {
  datedNotification,
  dayOfReminder,
  doseInTray,
  doseOf,
  isPlannedFor,
  isReminder,
  isSnooze,
  prepareReminders,
  readPayload,
  reminderText,
  weeklyNotification,
} from './reminder-notification';
import { clearReminders, inReminderTurn, readReminderOwner } from './reminder-owner';
import { reminderOccursOn } from './reminder-rules';
import { monthlyReminderOccurrences } from './reminder-times';

/**
 * Android refuses more than 500 alarms of one application; all its notifications share them. While a
 * medicine is planned anew, it has those of both plans.
 */
const CAPACITY = 380;
const HALF_A_YEAR_IN_WEEKS = 26;

export type ReminderSyncStatus =
  'scheduled' | 'no-permission' | 'capacity-exceeded' | 'stale-owner' | 'failed';

/** What was put off is not planned anew. */
const isPlanned = (id: string) => isReminder(id) && !isSnooze(id);

/**
 * Takes away what would remind of nothing, or whose buttons would do nothing. Of a medicine only the
 * latest reminder stays in the tray: a dose of days ago is no longer taken by a press in passing.
 */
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
  const reminded = new Set<string>();
  // An earlier dose that was put off may have rung after the latest.
  const latestFirst = (await service.presented()).sort((one, other) =>
    doseInTray(other, timeZone).localeCompare(doseInTray(one, timeZone)),
  );
  for (const { id, data, deliveredAt } of latestFirst) {
    if (!isReminder(id)) continue;
    const payload = readPayload(data);
    const entry = payload && due.entryOf(payload);
    const isTrue = entry && (payload.text ?? reminderText(entry.item)) === reminderText(entry.item);
    const isWanted =
      isTrue &&
      !reminded.has(entry.item.id) &&
      (await due.isDue(payload, dayOfReminder(payload, deliveredAt, timeZone)));
    if (isWanted) reminded.add(entry.item.id);
    else await service.dismiss(id);
  }
}

/** When the clock of this phone shows the time on that day, in ms. */
const onPhoneClock = (date: DateKey, time: string) => new Date(`${date}T${time}`).getTime();

/**
 * What repeats cannot leave out a dose that was taken, and loses one when a journey skips its hour.
 * So the doses of today and tomorrow ring by date, and with them those of the same two weekdays
 * until the next plan, which may be months away. The other weekdays repeat.
 */
async function planByWeek(
  { reminder, item }: ReminderEntry,
  due: DueDoses,
  today: DateKey,
  weeks: number,
): Promise<NotificationRequest[]> {
  const near = [today, addDays(today, 1)].filter((date) => reminderOccursOn(reminder, date));
  const others = reminder.weekdays.filter((day) => !near.some((date) => dayOfWeek(date) === day));
  const planned: NotificationRequest[] = [];
  for (const time of reminder.times) {
    planned.push(...others.map((day) => weeklyNotification(item, time, day)));
    for (const date of near) {
      const at = onPhoneClock(date, time);
      if (at > Date.now() && (await due.isDue(doseOf(item, time), date))) {
        planned.push(datedNotification(item, { date, time, at }));
      }
      for (let week = 1; week < weeks; week += 1) {
        const later = addDays(date, 7 * week);
        const at = onPhoneClock(later, time);
        planned.push(datedNotification(item, { date: later, time, at }));
      }
    }
  }
  return planned;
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

/**
 * Where the clock went forward over the hour of a dose, perhaps into the next day, the dose rings
 * when it would have before.
 */
async function planSkipped(
  due: DueDoses,
  before: readonly ScheduledNotification[],
  today: DateKey,
): Promise<NotificationRequest[]> {
  const planned: NotificationRequest[] = [];
  for (const { id, data } of before) {
    const payload = isPlanned(id) ? readPayload(data) : null;
    const item = payload && due.entryOf(payload)?.item;
    if (!item || !payload.date || !payload.occurrenceAt) continue;
    const { date, time, occurrenceAt: at } = payload;
    if (date <= today && at > Date.now() && (await due.isDue(payload, date))) {
      planned.push(datedNotification(item, { date, time, at }));
    }
  }
  return planned;
}

async function plan(
  due: DueDoses,
  before: readonly ScheduledNotification[],
  room: number,
  timeZone: string,
): Promise<NotificationRequest[]> {
  const today = dateKeyOf(new Date(), timeZone);
  // Five weekdays repeat, two are planned by date.
  const perDose = room / due.entries.flatMap(({ reminder }) => reminder.times).length;
  const weeks = Math.min(HALF_A_YEAR_IN_WEEKS, Math.floor((perDose - 5) / 2));
  const planned = await planSkipped(due, before, today);
  for (const entry of due.entries) {
    planned.push(
      ...(entry.reminder.frequency === 'monthly'
        ? await planByMonth(entry, due, timeZone)
        : await planByWeek(entry, due, today, weeks)),
    );
  }
  // An hour that the clock still has to show takes the place of the one from before.
  return [...new Map(planned.map((notification) => [notification.id, notification])).values()];
}

let isPunctual: boolean | null = null;

/** What was planned before the phone let alarms be on time stays late until it is planned again. */
async function followPunctuality() {
  const isNow = (await readDevicePermission('exactAlarm')) !== 'ask';
  if (isNow !== isPunctual) forgetPlans();
  isPunctual = isNow;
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
  if ((await readReminderOwner(store)) !== ownerId) return 'stale-owner';
  if (!isSwitchedOn) {
    await clearReminders(service);
    return 'scheduled';
  }

  const due = await readDueDoses(store, ownerId, timeZone);
  // First of all: a removed medicine must not ring, even if the new plan fails.
  await removeOutdated(service, due, timeZone);
  if (due.entries.length === 0) return 'scheduled';
  if (!(await service.readPermission()).granted) return 'no-permission';

  await prepareReminders(service);
  await followPunctuality();
  const before = await service.scheduled();
  const room = CAPACITY - before.filter(({ id }) => !isPlanned(id)).length;
  const planned = await plan(due, before, room, timeZone);
  if (planned.length > room) return 'capacity-exceeded';

  for (const { item } of due.entries) {
    const isOfItem = isPlannedFor(item);
    await planOnly(
      service,
      planned.filter(({ id }) => isOfItem(id)),
      isOfItem,
    );
  }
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
