import { useEffect, useRef } from 'react';
import { appState } from '@/platform/app-state';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import { logFailure } from '@/platform/log-failure';
import { useLatestTask } from '@/screen/use-latest-task';
import { endOfZonedDay } from '@/store/days';
import { getDailySteps } from '@/store/health-samples';
import { configureStepsTask } from './background/background-steps';
import type { StepSourceId } from './sources/step-sources';
import { hideStepsNotification, showStepsNotification } from './steps-notification';
import type { StepsContext } from './use-steps-sync';

/** Shows today's steps in a notification, and configures the background task that updates it. */
export function useStepsNotification(context: StepsContext & { androidSource: StepSourceId }) {
  const { store, ownerId, isDemo, isEnabled, timeZone, adapter, androidSource } = context;
  const { settings, healthStatus, stepsTarget, version, today } = context;
  const { movement, hideContentOnLockScreen } = settings.notifications;
  const isLive = healthStatus?.isLiveConnection === true;
  // Until the source has answered, the notification and the task stay as the last start left them.
  const isSettled = isEnabled && healthStatus !== null;

  const taskConfigured = useRef<Promise<unknown>>(Promise.resolve());
  useEffect(() => {
    if (!isSettled) return;
    const config = isLive
      ? {
          ownerId,
          stepsTarget,
          androidSource,
          notificationsEnabled: movement,
          hideContentOnLockScreen,
        }
      : null;
    taskConfigured.current = configureStepsTask(config).catch(
      logFailure('setting up the background task of the steps'),
    );
  }, [isSettled, isLive, ownerId, stepsTarget, androidSource, movement, hideContentOnLockScreen]);

  const isWanted = isLive && movement;

  const startUpdate = useLatestTask();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new version may contain new steps
  useEffect(() => {
    const show = async (signal: AbortSignal) => {
      // Configuring the task hides the notification, so it comes first.
      await taskConfigured.current;
      if (signal.aborted) return;
      const day = (await getDailySteps(store, ownerId, today, today, timeZone)).get(today);
      if (signal.aborted) return;
      if (!day) return hideStepsNotification();
      const notification = {
        steps: day.value,
        target: stepsTarget,
        sourceNote: day.sources[0] ?? null,
        hideContentOnLockScreen,
        until: endOfZonedDay(today, timeZone),
      };
      await showStepsNotification(notification, signal);
    };
    return nowAndOnReturn(() => {
      // Only the task reads new steps there: a drink logged in the tray would show old ones.
      if (appState.current() === 'background') return;
      const signal = startUpdate();
      if (!isSettled || isDemo) return;
      (isWanted ? show(signal) : hideStepsNotification()).catch((reason) => {
        logFailure('updating the steps notification')(reason);
        // The number on display may be wrong by now.
        return signal.aborted ? undefined : hideStepsNotification();
      });
    });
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
