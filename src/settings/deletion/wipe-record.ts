import { setAiConsent } from '@/ai/ai-consent';
import { ACCOUNT_TRANSITION, isReplaced } from '@/auth/signed-in-account';
import { forgetGroupInvites } from '@/groups/pending-invite';
import { loadNotifications } from '@/platform/notifications/load';
import { removeNotifications } from '@/platform/notifications/plan';
import { forgetQuickActionsOf } from '@/quick-actions/hand-over';
import { isAlarmOwner, setSleepAlarmNotificationOwner } from '@/sleep/alarm/alarm-owner';
import { syncSleepAlarmNotifications } from '@/sleep/alarm/alarm-schedule';
import { forgetNativeSleepOwner } from '@/sleep/night-module';
import { suspendNightFinalization } from '@/sleep/tonight/record/night-saving';
import { forgetStepTrackingOwner } from '@/steps/step-tracking';
import { setSupplementReminderOwner } from '@/supplements/reminder-owner';
import { deleteOwnerFiles } from './owner-files';
import type { OwnerToForget } from './types';

/** Whatever still waits to be shown for the owner, or is shown, whichever feature it is from. */
async function takeBackNotifications(ownerId: string) {
  const service = await loadNotifications();
  if (service) await removeNotifications(service, ({ data }) => data.ownerId === ownerId);
}

async function forgetSecrets() {
  if (!(await setAiConsent(false))) throw new Error('The consent could not be taken back');
  await forgetGroupInvites();
}

/**
 * Deletes everything that is kept of an owner. A feature that keeps something in a new place adds a
 * step. The rows go last: until then they name what else there is to delete.
 *
 * Whoever signs in meanwhile ends it, unless it is `late`: then it deletes beside somebody else's
 * record, and leaves alone what that one uses now.
 */
export async function wipeRecord(owner: OwnerToForget, { late = false } = {}): Promise<void> {
  const { store, ownerId, stopStepCounting, forgetOwnerSettings } = owner;
  const isHere = () => !isReplaced(ownerId);
  const isCurrent = () => late || isHere();
  const ifHere = (step: () => Promise<unknown>) => async () => {
    if (isHere()) await step();
  };
  const steps: (() => Promise<unknown>)[] = [
    () => syncSleepAlarmNotifications([], ownerId),
    // Also what was put off, and what rings.
    async () => {
      if (isAlarmOwner(ownerId)) await setSleepAlarmNotificationOwner(null);
    },
    () => setSupplementReminderOwner(null, ownerId),
    ifHere(() => forgetQuickActionsOf(store, ownerId)),
    stopStepCounting,
    () => forgetStepTrackingOwner(ownerId, isHere),
    () => forgetNativeSleepOwner(ownerId),
    () => takeBackNotifications(ownerId),
    () => deleteOwnerFiles(store, ownerId),
    ifHere(forgetSecrets),
    () => forgetOwnerSettings(ownerId, isCurrent),
    () => store.purgeOwner(ownerId),
  ];

  const resumeNights = await suspendNightFinalization(store, ownerId);
  try {
    for (const step of steps) {
      if (!isCurrent()) throw new Error(ACCOUNT_TRANSITION);
      await step();
    }
  } finally {
    resumeNights();
  }
}
