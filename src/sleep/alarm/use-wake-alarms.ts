import { useEffect } from 'react';
import { appState } from '@/platform/app-state';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import { notifications } from '@/platform/notifications';
import type { OwnerScope } from '@/screen/owner-scope';
import { processPressInFront } from './alarm-actions';
import { restoreSleepAlarmNotifications } from './alarm-schedule';

/**
 * Keeps the owner's alarms planned. Whoever comes back may have changed the phone's clock, its time
 * zone or a permission, so they are planned anew each time.
 */
export function useWakeAlarms({ store, ownerId, isDemo, ready }: OwnerScope) {
  const hasAlarms = ready && !isDemo;
  useEffect(() => {
    if (!hasAlarms) return;
    let isCurrent = true;
    const restore = () => {
      restoreSleepAlarmNotifications(store, ownerId, () => isCurrent).catch(() => undefined);
    };
    const stopPlanning = nowAndOnReturn(restore);
    const stopListening = notifications.onAnswer((answer) => {
      if (appState.current() === 'background') return;
      processPressInFront(notifications, answer).catch(() => undefined);
    });
    return () => {
      isCurrent = false;
      stopPlanning();
      stopListening();
    };
  }, [hasAlarms, store, ownerId]);
}
