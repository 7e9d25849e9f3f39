import { useEffect, useRef } from 'react';
import { endOfZonedDay } from '@/store/days';
import { getDailySteps } from '@/store/health-samples';
import { resolveAndroidStepSource } from '@/store/step-source-choice';
import { configureStepsTask } from './background/background-steps';
import { hideStepsNotification, showStepsNotification } from './steps-notification';
import type { StepsWork } from './use-steps-work';

/** The day's steps in the phone's list of notifications, and the task that keeps them current. */
export function useStepsNotification(work: StepsWork) {
  const { store, ownerId, isDemo, accountOwnerId, timeZone, adapter, settings } = work;
  const { ready, healthStatus, stepsTarget, version, today } = work;
  const androidSource = resolveAndroidStepSource(settings.androidStepSourceByOwner?.[ownerId]);
  const { movement, hideContentOnLockScreen } = settings.notifications;
  const isLive = healthStatus?.isLiveConnection === true && healthStatus.adapterId === adapter.id;
  const counts = accountOwnerId !== null && isLive;
  // Until the source has answered, everything stands as the last visit left it.
  const isSettled = ready && (accountOwnerId === null || healthStatus !== null);

  const taskConfigured = useRef<Promise<unknown>>(Promise.resolve());
  useEffect(() => {
    if (!isSettled) return;
    const config = counts
      ? {
          ownerId,
          timeZone,
          stepsTarget,
          androidSource,
          notificationsEnabled: movement,
          hideContentOnLockScreen,
        }
      : null;
    taskConfigured.current = configureStepsTask(config).catch(() => undefined);
  }, [
    isSettled,
    counts,
    ownerId,
    timeZone,
    stepsTarget,
    androidSource,
    movement,
    hideContentOnLockScreen,
  ]);

  // Without its number the notification would say nothing.
  const isWanted = counts && movement && !hideContentOnLockScreen;

  // biome-ignore lint/correctness/useExhaustiveDependencies: new data may bring new steps
  useEffect(() => {
    if (!isSettled || isDemo) return;
    let superseded = false;
    const isCurrent = () => !superseded;
    const show = async () => {
      // Configuring the task hides the notification, so it comes first.
      await taskConfigured.current;
      if (superseded) return;
      const day = (await getDailySteps(store, ownerId, today, today, timeZone)).get(today);
      if (!day) return hideStepsNotification(isCurrent);
      const until = endOfZonedDay(today, timeZone);
      const sourceNote = day.sources[0] ?? null;
      await showStepsNotification(
        { steps: day.value, target: stepsTarget, sourceNote, until },
        isCurrent,
      );
    };
    // A number that nobody can vouch for any more goes, too.
    (isWanted ? show() : hideStepsNotification()).catch(() => hideStepsNotification(isCurrent));
    return () => {
      superseded = true;
    };
  }, [isSettled, isWanted, adapter, store, isDemo, ownerId, timeZone, stepsTarget, version, today]);
}
