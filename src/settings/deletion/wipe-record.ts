import { setAiConsent } from '@/ai/ai-consent';
import { ACCOUNT_TRANSITION, isReplaced } from '@/auth/signed-in-account';
import { forgetGroupInvites } from '@/groups/pending-invite';
import { loadNotifications } from '@/platform/notifications/load';
import { removeNotifications } from '@/platform/notifications/plan';
import { forgetQuickActionsOf } from '@/quick-actions/hand-over';
import { setSleepAlarmNotificationOwner } from '@/sleep/alarm/alarm-owner';
import { syncSleepAlarmNotifications } from '@/sleep/alarm/alarm-schedule';
import { forgetNightModuleOwner } from '@/sleep/night-module';
import { suspendNightSaving } from '@/sleep/tonight/record/night-saving';
import { forgetStepTrackingOwner } from '@/steps/step-tracking';
import { setSupplementReminderOwner } from '@/supplements/reminder-owner';
import { deleteOwnerFiles } from './owner-files';
import type { RecordToDelete } from './types';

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
 * Deletes everything that is kept of the open record's owner. A feature that keeps something in a
 * new place adds a step. The rows go last: until then they name what else there is to delete.
 */
export async function wipeRecord(record: RecordToDelete): Promise<void> {
  const { store, session, stopStepCounting, forgetOwnerSettings } = record;
  const { ownerId } = session;
  const isCurrent = () => !isReplaced(ownerId);
  const steps: (() => Promise<unknown>)[] = [
    () => syncSleepAlarmNotifications([], ownerId),
    // Also what was put off, and what rings.
    () => setSleepAlarmNotificationOwner(null),
    () => setSupplementReminderOwner(null, undefined, ownerId),
    () => forgetQuickActionsOf(store, ownerId),
    stopStepCounting,
    () => forgetStepTrackingOwner(ownerId, isCurrent),
    () => forgetNightModuleOwner(ownerId),
    () => takeBackNotifications(ownerId),
    () => deleteOwnerFiles(store, ownerId),
    forgetSecrets,
    () => forgetOwnerSettings(ownerId, isCurrent),
    () => store.purgeOwner(ownerId),
  ];

  const resumeNights = await suspendNightSaving(store, ownerId);
  try {
    for (const step of steps) {
      if (!isCurrent()) throw new Error(ACCOUNT_TRANSITION);
      await step();
    }
  } finally {
    resumeNights();
  }
}
