import { useEffect, useRef } from 'react';
import { useLatestTask } from '@/screen/use-latest-task';
import { endOfZonedDay } from '@/store/days';
import { getDailySteps } from '@/store/health-samples';
import { configureStepsTask } from './background/background-steps';
import type { StepSourceId } from './sources/step-sources';
import { hideStepsNotification, showStepsNotification } from './steps-notification';
import type { StepsWork } from './use-steps-work';

/** The day's steps in the phone's list of notifications, and the task that keeps them current. */
export function useStepsNotification(work: StepsWork & { androidSource: StepSourceId }) {
  const { store, ownerId, isDemo, accountOwnerId, timeZone, adapter, androidSource } = work;
  const { settings, ready, healthStatus, stepsTarget, version, today } = work;
  const { movement, hideContentOnLockScreen } = settings.notifications;
  const counts = accountOwnerId !== null && healthStatus?.isLiveConnection === true;
  // Until the source has answered, everything stays as the last visit left it.
  const isSettled = ready && (accountOwnerId === null || healthStatus !== null);

  const taskConfigured = useRef<Promise<unknown>>(Promise.resolve());
  useEffect(() => {
    if (!isSettled) return;
    const config = counts
      ? {
          ownerId,
          stepsTarget,
          androidSource,
          notificationsEnabled: movement,
          hideContentOnLockScreen,
        }
      : null;
    taskConfigured.current = configureStepsTask(config).catch(() => undefined);
  }, [isSettled, counts, ownerId, stepsTarget, androidSource, movement, hideContentOnLockScreen]);

  const isWanted = counts && movement;

  const beginUpdate = useLatestTask();
  // biome-ignore lint/correctness/useExhaustiveDependencies: new data may bring new steps
  useEffect(() => {
    const signal = beginUpdate();
    if (!isSettled || isDemo) return;
    const isCurrent = () => !signal.aborted;
    const show = async () => {
      // Configuring the task hides the notification, so it comes first.
      await taskConfigured.current;
      if (signal.aborted) return;
      const day = (await getDailySteps(store, ownerId, today, today, timeZone)).get(today);
      if (!day) return hideStepsNotification(isCurrent);
      const notification = {
        steps: day.value,
        target: stepsTarget,
        sourceNote: day.sources[0] ?? null,
        hideContentOnLockScreen,
        until: endOfZonedDay(today, timeZone),
      };
      await showStepsNotification(notification, isCurrent);
    };
    // A number that nobody can vouch for any more goes, too.
    (isWanted ? show() : hideStepsNotification()).catch(() => hideStepsNotification(isCurrent));
  }, [
    isSettled,
    isWanted,
    hideContentOnLockScreen,
    adapter,
    store,
    isDemo,
    ownerId,
    timeZone,
    stepsTarget,
    version,
    today,
  ]);
}
