import { addSupplement, isSameName, updateSupplement } from '@/store/supplements';
import type { SupplementRow } from '@/store/tables/supplements';
import type { LockedStore, Store } from '@/store/types';
import { MAX_SUPPLEMENT_REMINDERS, type SupplementReminder } from '../reminder-rules';
import { supplementReminderChange } from '../supplement-reminders';
import type { RoutineDay } from './read-routine';

export type ItemDraft = {
  /** Null for one that is being added. */
  item: SupplementRow | null;
  name: string;
  instruction: string;
  reminder: SupplementReminder;
};

/** The reason why a draft can't be saved, as a key of `he.supplements`, or null. */
export function validateDraft(
  { item, name }: ItemDraft,
  { items, reminders }: Pick<RoutineDay, 'items' | 'reminders'>,
): 'alreadyExists' | 'reminderLimit' | null {
  const isKnown = items.some((other) => other.id !== item?.id && isSameName(other.name, name));
  if (isKnown) return 'alreadyExists';
  const hasReminder = reminders.some(({ supplementId }) => supplementId === item?.id);
  return hasReminder || reminders.length < MAX_SUPPLEMENT_REMINDERS ? null : 'reminderLimit';
}

/** Saves the item and its reminder in one transaction. */
export function saveItem(
  store: Store,
  ownerId: string,
  { item, name, instruction, reminder }: ItemDraft,
): Promise<SupplementRow> {
  const withReminder = (store: LockedStore, supplementId: string) =>
    supplementReminderChange(store, ownerId, { ...reminder, supplementId });
  return item
    ? updateSupplement(
        store,
        ownerId,
        item.id,
        { name, instruction, timingKey: item.timingKey },
        withReminder,
      )
    : addSupplement(store, ownerId, name, 'daily', instruction, withReminder);
}
