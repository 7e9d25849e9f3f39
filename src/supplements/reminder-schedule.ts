import { requireNotifications } from '@/platform/notifications/load';
import { planOnly } from '@/platform/notifications/plan';
import type { NotificationRequest, ScheduledNotification } from '@/platform/notifications/types';
import { addDays, type DateKey, dateKeyOf, dayOfWeek } from '@/store/days';
import { getSupplementLogs } from '@/store/supplement-logs';
import { getSupplements } from '@/store/supplements';
import type { SupplementLogRow, SupplementRow } from '@/store/tables/supplements';
import type { Store } from '@/store/types';
import { dosesForDate, isSettled } from './doses';
import {
  datedNotification,
  isReminder,
  isSnooze,
  prepareReminders,
  readPayload,
  repeatingNotifications,
} from './reminder-notification';
import {
  clearReminders,
  inReminderTurn,
  keepReminderOwner,
  readReminderOwner,
} from './reminder-owner';
import { reminderOccursOn, type SupplementReminder } from './reminder-rules';
import { monthlyReminderOccurrences, reminderInstant } from './reminder-times';
import { getSupplementReminders } from './supplement-reminders';

/** Android refuses more than 500 alarms of one application; all its notifications share them. */
const CAPACITY = 450;

export type ReminderSyncStatus =
  'scheduled' | 'no-permission' | 'capacity-exceeded' | 'stale-owner' | 'failed';

/** An enabled reminder, and what it is about. */
type Entry = { reminder: SupplementReminder; item: SupplementRow };

async function readEntries(store: Store, ownerId: string): Promise<Entry[]> {
  const [reminders, items] = await Promise.all([
    getSupplementReminders(store, ownerId),
    getSupplements(store, ownerId),
  ]);
  return reminders.flatMap((reminder) => {
    const item = items.find(({ id }) => id === reminder.supplementId);
    return reminder.enabled && item ? [{ reminder, item }] : [];
  });
}

/** Whether a notification belongs to nothing that is still in the owner's routine. */
function isLeftOver(ownerId: string, entries: readonly Entry[]) {
  return ({ id, data }: ScheduledNotification) => {
    if (!isReminder(id)) return false;
    const payload = readPayload(data);
    const entry = entries.find(({ reminder }) => reminder.supplementId === payload?.supplementId);
    if (!payload || !entry || payload.ownerId !== ownerId) return true;
    return isSnooze(id) && !entry.reminder.times.includes(payload.time);
  };
}

/**
 * A dose that was taken before its hour, which what repeats cannot leave out. Its weekday rings by
 * dates until the next plan, which may be months away.
 */
function repeatingButToday(
  { reminder, item }: Entry,
  time: string,
  today: DateKey,
  timeZone: string,
  weeks: number,
): NotificationRequest[] {
  const weekdays = reminder.weekdays.filter((day) => day !== dayOfWeek(today));
  const dates = Array.from({ length: weeks }, (_, week) => addDays(today, 7 * (week + 1)));
  return [
    ...repeatingNotifications(item.ownerId, item.name, { ...reminder, times: [time], weekdays }),
    ...dates.map((date) =>
      datedNotification(item, { date, time, at: reminderInstant(date, time, timeZone) }),
    ),
  ];
}

async function plan(
  store: Store,
  ownerId: string,
  timeZone: string,
  entries: readonly Entry[],
): Promise<NotificationRequest[]> {
  const logs = new Map<DateKey, Promise<SupplementLogRow[]>>();
  async function openTimes({ reminder, item }: Entry, date: DateKey) {
    const read = logs.get(date) ?? getSupplementLogs(store, ownerId, date);
    logs.set(date, read);
    const doses = dosesForDate([item], [reminder], await read, date);
    return doses.filter(({ log }) => !isSettled(log)).map(({ time }) => time);
  }

  const today = dateKeyOf(new Date(), timeZone);
  const planned: NotificationRequest[] = [];
  // Half a year, unless so many doses a day leave less room; five weeks at the least.
  const doses = entries.reduce((sum, { reminder }) => sum + reminder.times.length, 0);
  const weeks = Math.min(26, Math.floor(400 / doses) - 6);
  for (const entry of entries) {
    const { reminder, item } = entry;
    if (reminder.frequency === 'monthly') {
      for (const occurrence of monthlyReminderOccurrences(reminder, timeZone)) {
        const open = await openTimes(entry, occurrence.date);
        if (open.includes(occurrence.time)) planned.push(datedNotification(item, occurrence));
      }
      continue;
    }
    const open = reminderOccursOn(reminder, today) ? await openTimes(entry, today) : reminder.times;
    for (const time of reminder.times) {
      const isStillToCome = reminderInstant(today, time, timeZone) > Date.now();
      planned.push(
        ...(isStillToCome && !open.includes(time)
          ? repeatingButToday(entry, time, today, timeZone, weeks)
          : repeatingNotifications(ownerId, item.name, { ...reminder, times: [time] })),
      );
    }
  }
  return planned;
}

/** What was put off is not planned anew. */
const isPlanned = (id: string) => isReminder(id) && !isSnooze(id);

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

  const entries = await readEntries(store, ownerId);
  const isOver = isLeftOver(ownerId, entries);
  const before = await service.scheduled();
  // First of all: a removed medicine must not ring, even if the new plan fails.
  for (const { id } of before.filter(isOver)) await service.cancel(id);
  // The buttons of what has rung for an earlier time would do nothing.
  for (const { id, data } of await service.presented()) {
    const payload = isReminder(id) ? readPayload(data) : null;
    const entry = entries.find(({ reminder }) => reminder.supplementId === payload?.supplementId);
    if (payload && !entry?.reminder.times.includes(payload.time)) await service.dismiss(id);
  }
  if (entries.length === 0) return 'scheduled';
  if (!(await service.readPermission()).granted) return 'no-permission';

  await prepareReminders(service);
  const planned = await plan(store, ownerId, timeZone, entries);
  const left = before.filter((entry) => !isOver(entry));
  const replaced = left.filter(({ id }) => isPlanned(id));
  const room = Math.max(0, CAPACITY - (left.length - replaced.length));
  if (planned.length > room) return 'capacity-exceeded';

  await planOnly(service, planned, isPlanned);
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
