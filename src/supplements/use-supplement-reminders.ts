import { useCallback, useEffect } from 'react';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import { logFailure } from '@/platform/log-failure';
import type { OwnerScope } from '@/screen/owner-scope';
import { setSupplementReminderOwner } from './reminder-owner';
import { type ReminderSyncStatus, syncSupplementReminderNotifications } from './reminder-schedule';

export type SupplementReminders = {
  /** To be called after every change of the routine. Never rejects. */
  planSupplementReminders(): Promise<ReminderSyncStatus>;
};

/** Keeps the owner's reminders planned. */
export function useSupplementReminders(scope: OwnerScope): SupplementReminders {
  const { store, ownerId, isDemo, signal, isEnabled, timeZone, settings } = scope;
  const isSwitchedOn = settings.notifications.supplements;
  const hasReminders = isEnabled && !isDemo;

  const planSupplementReminders = useCallback(async (): Promise<ReminderSyncStatus> => {
    try {
      if (!signal.aborted) await setSupplementReminderOwner(ownerId);
      if (signal.aborted) return 'stale-owner';
      return await syncSupplementReminderNotifications(store, ownerId, timeZone, isSwitchedOn);
    } catch (error) {
      logFailure('planning the reminders')(error);
      return 'failed';
    }
  }, [store, ownerId, signal, timeZone, isSwitchedOn]);

  // Plans again on return: the phone's clock, its time zone or a permission may have changed.
  useEffect(() => {
    if (!hasReminders) return;
    let isPlanning = false;
    return nowAndOnReturn(async () => {
      if (isPlanning) return;
      isPlanning = true;
      await planSupplementReminders();
      isPlanning = false;
    });
  }, [hasReminders, planSupplementReminders]);

  return { planSupplementReminders };
}
