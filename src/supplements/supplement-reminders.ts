import { z } from 'zod';
import { supplementRemindersKey } from '@/store/keys';
import { ownerRecord, readRecord, recordChange } from '@/store/records';
import type { Change, LockedStore, Store } from '@/store/types';
import { MAX_SUPPLEMENT_REMINDERS, type SupplementReminder, validReminder } from './reminder-rules';

const remindersOf = ownerRecord(
  supplementRemindersKey,
  z
    .array(z.unknown())
    .transform((entries) =>
      entries.slice(0, MAX_SUPPLEMENT_REMINDERS).flatMap((entry) => validReminder(entry) ?? []),
    ),
);

export async function getSupplementReminders(
  store: Store,
  ownerId: string,
): Promise<SupplementReminder[]> {
  return (await readRecord(store, remindersOf(ownerId))) ?? [];
}

/** The change that stores a supplement's reminder, to be written together with the supplement. */
export async function supplementReminderChange(
  store: LockedStore,
  ownerId: string,
  value: SupplementReminder,
): Promise<Change> {
  const reminder = validReminder(value);
  if (!reminder) throw new Error('Invalid supplement reminder');
  const list = await getSupplementReminders(store, ownerId);
  const place = list.findIndex(({ supplementId }) => supplementId === reminder.supplementId);
  if (place < 0 && list.length >= MAX_SUPPLEMENT_REMINDERS) {
    throw new Error('Too many supplement reminders');
  }
  return recordChange(
    remindersOf(ownerId),
    place < 0 ? [...list, reminder] : list.with(place, reminder),
  );
}

/** The change that removes it, likewise. */
export async function supplementReminderRemoval(
  store: LockedStore,
  ownerId: string,
  supplementId: string,
): Promise<Change> {
  const list = await getSupplementReminders(store, ownerId);
  const others = list.filter((reminder) => reminder.supplementId !== supplementId);
  return recordChange(remindersOf(ownerId), others);
}
