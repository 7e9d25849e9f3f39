import { useEffect, useRef } from 'react';
import { backgroundStepsSupported, configureStepsTask } from '@/health/background-steps';
import { resolveAndroidStepSource } from '@/health/step-source-choice';
import { shouldUseAndroidPhoneFallback } from '@/health/step-source-fallback';
import {
  hideStepsNotification,
  showStepsNotification,
  stepsNotificationSupported,
} from '@/health/steps-notification';
import { appState } from '@/platform/app-state';
import type { OwnerScope } from '@/shell/owner-scope';
import { useLatest } from '@/shell/use-latest';
import { getDailySteps } from '@/store/health-samples';
import type { HealthAdapter, HealthStatus } from '../types';
import type { StepsControl } from './steps-control';

type Work = OwnerScope & {
  adapter: HealthAdapter;
  healthStatus: HealthStatus | null;
  steps: StepsControl;
};

/** Imports, live counting, the periodic task and the notification of the day's steps. */
export function useStepsWork(work: Work) {
  const { store, ownerId, isDemo, accountOwnerId, timeZone, adapter, settings } = work;
  const { ready, healthStatus, stepsTarget, version, today, steps } = work;
  const latest = useLatest(work);

  const chosenSource = settings.androidStepSourceByOwner?.[ownerId];
  const androidSource = resolveAndroidStepSource(chosenSource);
  const { movement, hideContentOnLockScreen } = settings.notifications;
  const isLive = healthStatus?.isLiveConnection === true && healthStatus.adapterId === adapter.id;
  const counts = accountOwnerId !== null && isLive;

  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these asks for a full import
  useEffect(() => {
    void steps.syncHealth();
  }, [steps, ready, store, adapter, ownerId, accountOwnerId, today]);

  // The task in the background may not have run for days.
  useEffect(
    () =>
      appState.subscribe((state) => {
        if (state === 'active') void steps.syncHealth();
      }),
    [steps],
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: another owner or source counts anew
  useEffect(
    () => steps.followLive(ready),
    [steps, ready, store, adapter, isDemo, accountOwnerId, timeZone],
  );

  const triedPhone = useRef(new Set<string>());
  useEffect(() => {
    const tried = triedPhone.current;
    const allowed = accountOwnerId !== null && !tried.has(accountOwnerId);
    if (!allowed || !shouldUseAndroidPhoneFallback(chosenSource, healthStatus, allowed)) return;
    tried.add(accountOwnerId);
    steps.selectAndroidStepSource('phone').catch(() => tried.delete(accountOwnerId));
  }, [steps, chosenSource, healthStatus, accountOwnerId]);

  const taskConfigured = useRef<Promise<unknown>>(Promise.resolve());
  useEffect(() => {
    if (!backgroundStepsSupported() || !ready) return;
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
    ready,
    counts,
    ownerId,
    timeZone,
    stepsTarget,
    androidSource,
    movement,
    hideContentOnLockScreen,
  ]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: new data may bring new steps
  useEffect(() => {
    if (!ready || isDemo || !stepsNotificationSupported()) return;
    let superseded = false;
    const isCurrent = () => {
      const now = latest();
      return !superseded && now.isOpen() && now.adapter === adapter;
    };
    const show = async () => {
      // Configuring the task hides the notification, so it comes first.
      await taskConfigured.current;
      if (!isCurrent()) return;
      const day = (await getDailySteps(store, ownerId, today, today, timeZone)).get(today);
      if (!isCurrent()) return;
      if (!day) return hideStepsNotification(isCurrent);
      await showStepsNotification(
        {
          steps: day.value,
          target: stepsTarget,
          sourceNote: day.sources[0] ?? null,
          hideContentOnLockScreen,
        },
        isCurrent,
      );
    };
    (movement && counts ? show() : hideStepsNotification()).catch(() => undefined);
    return () => {
      superseded = true;
    };
  }, [
    ready,
    adapter,
    counts,
    store,
    isDemo,
    ownerId,
    timeZone,
    stepsTarget,
    version,
    today,
    movement,
    hideContentOnLockScreen,
  ]);
}
