import { STEPS_NOTIFICATION_ID } from '@/permissions/notification-permission';
import { oneAtATime } from '@/platform/in-turn';
import { logFailure } from '@/platform/log-failure';
import { notifications } from '@/platform/notifications';
import { HOUR_MS } from '@/platform/time-units';
import { addDays, dateKeyOf, endOfZonedDay, timeZoneOfPhone } from '@/store/days';
import { getStore } from '@/store/get-store';
import { getDailySteps, syncHealthSamples } from '@/store/health-samples';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { createHealthAdapter, resolveAndroidStepSource } from '../sources/step-sources';
import { hideStepsNotification, showStepsNotification } from '../steps-notification';
import { checkConfig, type StepsBackgroundConfig } from './background-steps-config';

/** Queue for the background's changes of the notification. */
export const inNotificationTurn = oneAtATime();

/**
 * Imports the newest steps and updates the notification. Resolves with today's total or null.
 * `isCurrent` is asked before every write.
 */
export async function refreshStepsOnce(
  input: StepsBackgroundConfig,
  isCurrent: () => Promise<boolean> = async () => true,
): Promise<number | null> {
  try {
    return await refresh(checkConfig(input), isCurrent);
  } catch (reason) {
    logFailure('refreshing the steps in the background')(reason);
    return null;
  }
}

async function refresh(
  config: StepsBackgroundConfig,
  isCurrent: () => Promise<boolean>,
): Promise<number | null> {
  const { ownerId, androidSource } = config;
  // Not the profile's time zone, which follows the phone only when the application is opened.
  const timeZone = timeZoneOfPhone();
  const adapter = createHealthAdapter('auto', { ownerId, timeZone, androidSource });
  const today = dateKeyOf(new Date(), timeZone);
  const until = endOfZonedDay(today, timeZone);
  if ((await adapter.mayReadInBackground?.()) === false) {
    await inNotificationTurn(() => hideOldNumber(until, isCurrent));
    return null;
  }

  const store = await getStore();
  const from = addDays(today, -resolveAndroidStepSource(androidSource).backgroundDays);
  const samples = await adapter.readRange({ ownerId, metric: 'steps', from, to: today, timeZone });

  const total = await withWorkoutOwnerLock(store, ownerId, async (store) => {
    if (await isCurrent()) await syncHealthSamples(store, samples, timeZone);
    return (await getDailySteps(store, ownerId, today, today, timeZone)).get(today);
  });

  return inNotificationTurn(async () => {
    if (!(await isCurrent())) return null;
    if (total && config.notificationsEnabled) {
      await showStepsNotification({
        steps: total.value,
        target: config.stepsTarget,
        sourceNote: total.sources[0] ?? null,
        hideContentOnLockScreen: config.hideContentOnLockScreen,
        until,
      });
    }
    if (total && (await isCurrent())) return total.value;
    await hideStepsNotification();
    return null;
  });
}

/** How long the number of the last visit is shown. */
const NUMBER_SHOWN_MS = 3 * HOUR_MS;

/**
 * Replaces an old number by the text without numbers. A notification that was swiped away stays away.
 */
async function hideOldNumber(until: Date, isCurrent: () => Promise<boolean>) {
  const shown = (await notifications.presented()).find(({ id }) => id === STEPS_NOTIFICATION_ID);
  const isOld = shown && Date.now() - (shown.deliveredAt ?? 0) > NUMBER_SHOWN_MS;
  if (!isOld || !(await isCurrent())) return;
  const withoutNumbers = { steps: 0, target: 0, sourceNote: null, hideContentOnLockScreen: true };
  await showStepsNotification({ ...withoutNumbers, until });
}
