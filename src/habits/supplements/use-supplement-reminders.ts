import { useEffect } from 'react';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import { notifications } from '@/platform/notifications';
import { isStillShown } from '@/platform/notifications/still-shown';
import type { OwnerScope } from '@/shell/owner-scope';
import { runSupplementReminderTask, supplementActionFromResponse } from './reminder-actions';
import { setSupplementReminderOwner } from './reminder-owner';
import { syncSupplementReminderNotifications } from './reminder-schedule';

/**
 * Keeps the owner's reminders planned. Whoever comes back may have changed the phone's clock, its
 * time zone or a permission, so they are planned anew each time.
 */
export function useSupplementReminders(scope: OwnerScope) {
  const { store, ownerId, isDemo, ready, timeZone, settings, refresh } = scope;
  const isSwitchedOn = settings.notifications.supplements;
  const hasReminders = ready && !isDemo;

  useEffect(() => {
    if (!hasReminders) return;
    let isCurrent = true;
    let isPlanning = false;
    const planAnew = async () => {
      await setSupplementReminderOwner(ownerId, timeZone);
      if (!isCurrent) return;
      await syncSupplementReminderNotifications(store, ownerId, timeZone, isSwitchedOn);
    };
    const stop = nowAndOnReturn(() => {
      if (isPlanning) return;
      isPlanning = true;
      planAnew()
        .catch(() => undefined)
        .finally(() => {
          isPlanning = false;
        });
    });
    return () => {
      isCurrent = false;
      stop();
    };
  }, [hasReminders, store, ownerId, timeZone, isSwitchedOn]);

  useEffect(
    () =>
      notifications.onAnswer(async (answer) => {
        if (!supplementActionFromResponse(answer)) return;
        if (await isStillShown(notifications, answer)) {
          await runSupplementReminderTask(notifications, answer);
        }
        // Also where the background task was quicker: the screens do not know of it yet.
        refresh();
      }),
    [refresh],
  );
}
