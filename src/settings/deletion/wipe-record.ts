import { setAiConsent } from '@/ai/ai-consent';
import { ACCOUNT_TRANSITION, isReplaced } from '@/auth/signed-in-account';
import { forgetGroupInvites } from '@/groups/pending-invite';
import { loadNotifications } from '@/platform/notifications/load';
import { removeNotifications } from '@/platform/notifications/plan';
import { forgetQuickActionsOf } from '@/quick-actions/hand-over';
import { isAlarmOwner, setSleepAlarmNotificationOwner } from '@/sleep/alarm/alarm-owner';
import { syncSleepAlarmNotifications } from '@/sleep/alarm/alarm-schedule';
import { forgetNativeSleepOwner } from '@/sleep/night-module';
import { forgetStepTrackingOwner } from '@/steps/step-tracking';
import { setSupplementReminderOwner } from '@/supplements/reminder-owner';
import { deleteOwnerFiles } from './owner-files';
import type { OwnerToForget } from './types';

/** Removes all notifications of the owner, shown and scheduled, of any feature. */
async function removeOwnerNotifications(ownerId: string) {
  const service = await loadNotifications();
  if (service) await removeNotifications(service, ({ data }) => data.ownerId === ownerId);
}

async function forgetSecrets() {
  if (!(await setAiConsent(false))) throw new Error('The consent could not be taken back');
  await forgetGroupInvites();
}

/**
 * Deletes all data of an owner on this phone. A feature that stores something in a new place adds a
 * step. The rows are deleted last, because they refer to what else has to be deleted.
 *
 * Stops when another account signs in, unless `late` is set: then it skips what that account uses.
 */
export async function wipeRecord(owner: OwnerToForget, { late = false } = {}): Promise<void> {
  const { store, ownerId, stopStepCounting, forgetOwnerSettings } = owner;
  const isStillOwner = () => !isReplaced(ownerId);
  const mayContinue = () => late || isStillOwner();
  const ifStillOwner = (step: () => Promise<unknown>) => async () => {
    if (isStillOwner()) await step();
  };
  const steps: (() => Promise<unknown>)[] = [
    () => syncSleepAlarmNotifications([], ownerId),
    // Ends a snoozed or ringing alarm as well.
    async () => {
      if (isAlarmOwner(ownerId)) await setSleepAlarmNotificationOwner(null);
    },
    () => setSupplementReminderOwner(null, ownerId),
    ifStillOwner(() => forgetQuickActionsOf(store, ownerId)),
    stopStepCounting,
    () => forgetStepTrackingOwner(ownerId, isStillOwner),
    () => forgetNativeSleepOwner(ownerId),
    () => removeOwnerNotifications(ownerId),
    () => deleteOwnerFiles(store, ownerId),
    ifStillOwner(forgetSecrets),
    () => forgetOwnerSettings(ownerId, mayContinue),
    () => store.purgeOwner(ownerId),
  ];

  for (const step of steps) {
    if (!mayContinue()) throw new Error(ACCOUNT_TRANSITION);
    await step();
  }
}
