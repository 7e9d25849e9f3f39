import { useRouter } from 'expo-router';
import { useEffect } from 'react';
import { requestNotificationPermission } from '@/permissions/notification-permission';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import { loadNotifications } from '@/platform/notifications/load';
import type { OwnerScope } from '@/screen/owner-scope';
import { useLatest } from '@/screen/use-latest';
import { readSmokingToday } from '@/smoking/cigarette-log';
import { DEFAULT_CONTAINERS } from '@/store/settings';
import { applyQuickAction } from './apply-quick-action';
import { configureSmokingBackground } from './quick-action-config';
import { listenForQuickNotificationActions } from './quick-action-listener';
import { hideSmokingNotification, showSmokingNotification } from './quick-action-notification';

async function enableSmokingNotification(): Promise<'granted' | 'denied' | 'unsupported'> {
  if (!(await loadNotifications())) return 'unsupported';
  return (await requestNotificationPermission()) ? 'granted' : 'denied';
}

/** Keeps the notification whose buttons log a cigarette or a glass of water, and carries them out. */
export function useQuickActions(scope: OwnerScope) {
  const { store, ownerId, isDemo, ready, timeZone, settings, version } = scope;
  const { smoking: isWanted, hideContentOnLockScreen } = settings.notifications;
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
    let isCurrent = true;
    const show = async () => {
      const config = { ownerId, timeZone, hideContentOnLockScreen, waterContainer };
      await configureSmokingBackground(store, config);
      if (!isCurrent) return;
      const today = await readSmokingToday(store, ownerId, timeZone);
      if (!isCurrent) return;
      await showSmokingNotification(
        { ownerId, ...today, hideContentOnLockScreen },
        () => isCurrent,
      );
    };
    const attempt = () => show().catch(() => undefined);
    // Whoever comes back may have woken up to another day, or allowed notifications.
    const stopWatching = nowAndOnReturn(attempt);
    return () => {
      isCurrent = false;
      stopWatching();
    };
  }, [isOn, store, ownerId, timeZone, hideContentOnLockScreen, waterContainer, version]);

  useEffect(() => {
    if (!isOn) return;
    return listenForQuickNotificationActions(async (action) => {
      const { isOpen, timeZone, waterContainer, router } = now();
      if (!isOpen() || action.ownerId !== ownerId) return;
      if (action.kind === 'camera') {
        router.push('/meal/capture?camera=1');
        return;
      }
      await applyQuickAction(store, { ownerId, timeZone, waterContainer }, action);
    });
  }, [isOn, store, ownerId, now]);

  return { enableSmokingNotification };
}
