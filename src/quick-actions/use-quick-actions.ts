import { useRouter } from 'expo-router';
import { useEffect } from 'react';
import { mealRoute } from '@/meals/meal-address';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import { createLatestTask } from '@/platform/latest-task';
import { logFailure } from '@/platform/log-failure';
import { listenFor } from '@/platform/notifications/listen-for';
import type { OwnerScope } from '@/screen/owner-scope';
import { useLatest } from '@/screen/use-latest';
import { readSmokingToday } from '@/smoking/cigarette-log';
import { DEFAULT_CONTAINERS } from '@/store/settings';
import { applyQuickAction } from './apply-quick-action';
import { quickActionFromResponse } from './quick-action';
import { configureSmokingBackground } from './quick-action-config';
import { hideSmokingNotification, showSmokingNotification } from './quick-action-notification';

/**
 * Shows the notification whose buttons log a cigarette or a drink or open the meal camera, and handles
 * their presses while the application runs. Only smokers get it.
 */
export function useQuickActions(scope: OwnerScope, smokes: boolean) {
  const { store, ownerId, isDemo, isEnabled, timeZone, settings, version } = scope;
  const { smoking, hideContentOnLockScreen } = settings.notifications;
  const isWanted = smoking && smokes;
  const waterContainer = settings.containers[0] ?? DEFAULT_CONTAINERS[0];
  const isOn = isEnabled && !isDemo && isWanted;
  const router = useRouter();
  const latest = useLatest({ ...scope, waterContainer, router });

  useEffect(() => {
    if (!isEnabled || isOn) return;
    configureSmokingBackground(store, null)
      .catch(logFailure('switching off the quick actions'))
      .then(hideSmokingNotification);
  }, [store, isEnabled, isOn]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the count may change with the version
  useEffect(() => {
    if (!isOn) return;
    const updates = createLatestTask();
    const show = async () => {
      const signal = updates.start();
      const config = { ownerId, timeZone, hideContentOnLockScreen, waterContainer };
      await configureSmokingBackground(store, config);
      if (signal.aborted) return;
      const today = await readSmokingToday(store, ownerId, timeZone);
      if (signal.aborted) return;
      await showSmokingNotification({ ownerId, ...today, hideContentOnLockScreen }, signal);
    };
    // Updated on return: another day may have begun, or the permission may have been granted.
    const stopWatching = nowAndOnReturn(
      () => void show().catch(logFailure('showing the quick actions')),
    );
    return () => {
      updates.cancel();
      stopWatching();
    };
  }, [isOn, store, ownerId, timeZone, hideContentOnLockScreen, waterContainer, version]);

  useEffect(() => {
    if (!isOn) return;
    return listenFor(quickActionFromResponse, async (action) => {
      const { signal, waterContainer, router } = latest();
      if (signal.aborted || action.ownerId !== ownerId) return;
      if (action.kind === 'camera') {
        // A screen above the tabs may hold unsaved entries, so the saved meal leads back to it.
        const returns = router.canDismiss() ? '1' : null;
        router.push(mealRoute('/meal/capture', { camera: '1', returns }));
        return;
      }
      await applyQuickAction(store, { ownerId, waterContainer }, action);
    });
  }, [isOn, store, ownerId, latest]);
}
