import { useRouter } from 'expo-router';
import { useCallback, useEffect, useEffectEvent } from 'react';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import { logFailure } from '@/platform/log-failure';
import { notifications } from '@/platform/notifications';
import { listenFor } from '@/platform/notifications/listen-for';
import { isStillShown } from '@/platform/notifications/still-shown';
import type { OwnerScope } from '@/screen/owner-scope';
import type { DateKey } from '@/store/days';
import { doseKey, reminderSlot } from './doses';
import {
  runSupplementReminderTask,
  supplementActionFromResponse,
  tappedReminder,
} from './reminder-actions';
import type { Dose } from './reminder-notification';
import { setSupplementReminderOwner } from './reminder-owner';
import { type ReminderSyncStatus, syncSupplementReminderNotifications } from './reminder-schedule';

export type SupplementReminders = {
  /** To be called after every change of the routine. Never rejects. */
  planSupplementReminders(): Promise<ReminderSyncStatus>;
};

/** Keeps the owner's reminders planned, and handles the presses of their buttons. */
export function useSupplementReminders(scope: OwnerScope): SupplementReminders {
  const { store, ownerId, isDemo, isOpen, ready, timeZone, settings } = scope;
  const isSwitchedOn = settings.notifications.supplements;
  const hasReminders = ready && !isDemo;

  const planSupplementReminders = useCallback(async (): Promise<ReminderSyncStatus> => {
    try {
      if (isOpen()) await setSupplementReminderOwner(ownerId);
      if (!isOpen()) return 'stale-owner';
      return await syncSupplementReminderNotifications(store, ownerId, timeZone, isSwitchedOn);
    } catch (error) {
      logFailure('planning the reminders')(error);
      return 'failed';
    }
  }, [store, ownerId, isOpen, timeZone, isSwitchedOn]);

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

  useEffect(
    () =>
      notifications.onAnswer(async (answer) => {
        if (!supplementActionFromResponse(answer)) return;
        const isNew = await isStillShown(notifications, answer).catch(
          logFailure('looking for the notification of a pressed reminder'),
        );
        if (isNew) await runSupplementReminderTask(answer);
      }),
    [],
  );

  // A tap on a reminder removes it from the tray, and opens its dose.
  const router = useRouter();
  const openDose = useEffectEvent(async (tapped: Dose & { date: DateKey }) => {
    if (tapped.ownerId !== ownerId) return;
    const { supplementId: id, time, date } = tapped;
    const dose = doseKey({ item: { id }, slot: reminderSlot(time) });
    router.push({ pathname: '/vitamins-tab', params: { date, dose } });
  });
  useEffect(() => {
    if (hasReminders) return listenFor(tappedReminder, (tapped) => openDose(tapped));
  }, [hasReminders]);

  return { planSupplementReminders };
}
