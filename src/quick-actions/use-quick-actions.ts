import { useRouter } from 'expo-router';
import { useEffect } from 'react';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import { createLatestTask } from '@/platform/latest-task';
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
 * Keeps the notification whose buttons log a cigarette or a glass of water, and carries them out.
 * Only who smokes has it.
 */
export function useQuickActions(scope: OwnerScope, smokes: boolean) {
  const { store, ownerId, isDemo, ready, timeZone, settings, version } = scope;
  const { smoking, hideContentOnLockScreen } = settings.notifications;
  const isWanted = smoking && smokes;
  const waterContainer = settings.containers[0] ?? DEFAULT_CONTAINERS[0];
  const isOn = ready && !isDemo && isWanted;
  const router = useRouter();
  const now = useLatest({ ...scope, waterContainer, router });

  useEffect(() => {
    if (!ready || isDemo || isWanted) return;
    configureSmokingBackground(store, null).then(hideSmokingNotification, hideSmokingNotification);
  }, [store, ready, isDemo, isWanted]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: new data may bring a new count
  useEffect(() => {
    if (!isOn) return;
    const runs = createLatestTask();
    const show = async () => {
      const signal = runs.start();
      const config = { ownerId, timeZone, hideContentOnLockScreen, waterContainer };
      await configureSmokingBackground(store, config);
      if (signal.aborted) return;
      const today = await readSmokingToday(store, ownerId, timeZone);
      if (signal.aborted) return;
      await showSmokingNotification(
        { ownerId, ...today, hideContentOnLockScreen },
        () => !signal.aborted,
      );
    };
    // Whoever comes back may have woken up to another day, or allowed notifications.
    const stopWatching = nowAndOnReturn(() => void show().catch(() => undefined));
    return () => {
      runs.cancel();
      stopWatching();
    };
  }, [isOn, store, ownerId, timeZone, hideContentOnLockScreen, waterContainer, version]);

  useEffect(() => {
    if (!isOn) return;
    return listenFor(quickActionFromResponse, async (action) => {
      const { isOpen, timeZone, waterContainer, router } = now();
      if (!isOpen() || action.ownerId !== ownerId) return;
      if (action.kind === 'camera') {
        router.push('/meal/capture?camera=1');
        return;
      }
      await applyQuickAction(store, { ownerId, timeZone, waterContainer }, action);
    });
  }, [isOn, store, ownerId, now]);
}
