import { requireNotifications } from '@/platform/notifications/load';
import type {
  NotificationRequest,
  Notifications,
  ScheduledNotification,
} from '@/platform/notifications/types';
import type { DateKey } from '@/store/days';
import type { SupplementLogRow } from '@/store/rows';
import { getSupplementLogs } from '@/store/supplement-logs';
import { getSupplements } from '@/store/supplements';
import type { Store } from '@/store/types';
import { isSettled, reminderSlot } from './doses';
import {
  isReminder,
  isSnooze,
  monthlyNotification,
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
import type { SupplementReminder } from './reminder-rules';
import { monthlyReminderOccurrences } from './reminder-times';
import { getSupplementReminders } from './supplement-reminders';

/** Android refuses more than 500 alarms of one application; all its notifications share them. */
const CAPACITY = 450;

export type ReminderSyncStatus =
  'scheduled' | 'no-permission' | 'capacity-exceeded' | 'stale-owner' | 'failed';

/** An enabled reminder, and what it is about. */
type Entry = { reminder: SupplementReminder; name: string };

async function readEntries(store: Store, ownerId: string): Promise<Entry[]> {
  const [reminders, items] = await Promise.all([
    getSupplementReminders(store, ownerId),
    getSupplements(store, ownerId),
  ]);
  return reminders.flatMap((reminder) => {
    const item = items.find(({ id }) => id === reminder.supplementId);
    return reminder.enabled && item ? [{ reminder, name: item.name }] : [];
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

async function plan(
  store: Store,
  ownerId: string,
  timeZone: string,
  entries: readonly Entry[],
): Promise<NotificationRequest[]> {
  const logs = new Map<DateKey, Promise<SupplementLogRow[]>>();
  const isStillDue = async (supplementId: string, date: DateKey, time: string) => {
    const read = logs.get(date) ?? getSupplementLogs(store, ownerId, date);
    logs.set(date, read);
    const slot = reminderSlot(time);
    const log = (await read).find((log) => log.supplementId === supplementId && log.slot === slot);
    return !isSettled(log);
  };

  const planned: NotificationRequest[] = [];
  for (const { reminder, name } of entries) {
    if (reminder.frequency !== 'monthly') {
      planned.push(...repeatingNotifications(ownerId, name, reminder));
      continue;
    }
    const { supplementId } = reminder;
    for (const occurrence of monthlyReminderOccurrences(reminder, timeZone)) {
      if (await isStillDue(supplementId, occurrence.date, occurrence.time)) {
        planned.push(monthlyNotification(ownerId, name, supplementId, occurrence));
      }
    }
  }
  return planned;
}

async function cancelAll(service: Notifications, entries: readonly ScheduledNotification[]) {
  for (const { id } of entries) await service.cancel(id);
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

  const entries = await readEntries(store, ownerId);
  const isOver = isLeftOver(ownerId, entries);
  const before = await service.scheduled();
  // First of all: whatever keeps the new plan from the phone, a removed medicine stays silent.
  await cancelAll(service, before.filter(isOver));
  if (entries.length === 0) return 'scheduled';
  if (!(await service.readPermission()).granted) return 'no-permission';

  await prepareReminders(service);
  const planned = await plan(store, ownerId, timeZone, entries);
  const left = before.filter((entry) => !isOver(entry));
  const replaced = left.filter(({ id }) => isReminder(id) && !isSnooze(id));
  const room = Math.max(0, CAPACITY - (left.length - replaced.length));
  if (planned.length > room) return 'capacity-exceeded';

  for (const notification of planned) await service.schedule(notification);
  const ids = new Set(planned.map(({ id }) => id));
  await cancelAll(
    service,
    replaced.filter(({ id }) => !ids.has(id)),
  );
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
