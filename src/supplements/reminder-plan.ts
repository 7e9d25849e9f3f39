import type { NotificationRequest } from '@/platform/notifications/types';
import { addDays, type DateKey, dateKeyOf, dayOfWeek } from '@/store/days';
import type { DueDoses, ReminderEntry } from './due-doses';
import {
  datedId,
  datedNotification,
  doseOf,
  repeatingNotifications,
  weeklyId,
} from './reminder-notification';
import { reminderOccursOn } from './reminder-rules';
import { monthlyReminderOccurrences, reminderInstant } from './reminder-times';

/** The ids of notifications that are due but have not rung yet, with the date of those for one day. */
export type Overdue = ReadonlyMap<string, DateKey | undefined>;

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
    const hasItsOwn = overdue.has(datedId(dose, date));
    if (isToCome && (hasItsOwn || !(await due.isDue(dose, date)))) excluded.push(date);
  }
  return excluded;
}

/** Doses whose time was skipped by a change of time zone ring at their time in the previous zone. */
async function planSkipped(due: DueDoses, timeZone: string, zoneBefore: string) {
  const now = Date.now();
  const today = dateKeyOf(new Date(now), timeZone);
  const planned: NotificationRequest[] = [];
  for (const { reminder, item } of due.entries) {
    for (const date of [addDays(today, -1), today]) {
      for (const time of reminderOccursOn(reminder, date) ? reminder.times : []) {
        const at = reminderInstant(date, time, zoneBefore);
        const isSkipped = at > now && reminderInstant(date, time, timeZone) <= now;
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
export async function planReminders(
  due: DueDoses,
  overdue: Overdue,
  room: number,
  timeZone: string,
  zoneBefore: string,
): Promise<NotificationRequest[] | null> {
  const planned = await planSkipped(due, timeZone, zoneBefore);
  const byDate: { entry: ReminderEntry; time: string; date: DateKey }[] = [];
  for (const entry of due.entries) {
    const { reminder, item } = entry;
    if (reminder.frequency === 'monthly') {
      for (const occurrence of monthlyReminderOccurrences(reminder, timeZone)) {
        const isDue = await due.isDue(doseOf(item, occurrence.time), occurrence.date);
        if (isDue) planned.push(datedNotification(item, occurrence));
      }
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
