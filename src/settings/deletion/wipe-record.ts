import { setAiConsent } from '@/ai/ai-consent';
import { ACCOUNT_TRANSITION, isReplaced } from '@/auth/signed-in-account';
import { forgetGroupInvites } from '@/groups/pending-invite';
import { logFailure } from '@/platform/log-failure';
import { removeNotifications } from '@/platform/notifications/plan';
import { forgetQuickActionsOf } from '@/quick-actions/hand-over';
import { isAlarmOwner, setSleepAlarmNotificationOwner } from '@/sleep/alarm/alarm-owner';
import { syncSleepAlarmNotifications } from '@/sleep/alarm/alarm-schedule';
import { forgetNativeSleepOwner } from '@/sleep/night-module';
import { forgetStepTrackingOwner } from '@/steps/step-tracking';
import { openReplacementStore } from '@/store/replacement-store';
import type { Store } from '@/store/types';
import { setSupplementReminderOwner } from '@/supplements/reminder-owner';
import { deleteOwnerFiles } from './owner-files';
import type { OwnerToForget } from './types';

/** Earlier versions kept entries in the browser's local storage when the database did not open. */
async function forgetReplacement(store: Store) {
  if (store.backend === 'sqlite') await (await openReplacementStore()).clearAll();
}

/** The record is gone by then, so a secure storage that refuses only leaves a line in the log. */
async function forgetSecrets() {
  await setAiConsent(false);
  await forgetGroupInvites().catch(logFailure('forgetting a group invite'));
}

/**
 * Deletes all data of an owner on this phone. A feature that stores something in a new place adds a
 * step. The rows are deleted after what they refer to.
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
    () => removeNotifications(({ data }) => data.ownerId === ownerId),
    () => deleteOwnerFiles(store, ownerId),
    () => forgetOwnerSettings(ownerId, mayContinue),
    () => store.purgeOwner(ownerId),
    () => forgetReplacement(store),
    ifStillOwner(forgetSecrets),
  ];

  for (const step of steps) {
    if (!mayContinue()) throw new Error(ACCOUNT_TRANSITION);
    await step();
  }
}
