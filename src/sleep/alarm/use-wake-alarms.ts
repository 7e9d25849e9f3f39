import { useEffect } from 'react';
import { appState } from '@/platform/app-state';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import { createLatestTask } from '@/platform/latest-task';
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
    const runs = createLatestTask();
    const stopPlanning = nowAndOnReturn(() => {
      restoreSleepAlarmNotifications(store, ownerId, runs.start()).catch(() => undefined);
    });
    const stopListening = notifications.onAnswer((answer) => {
      if (appState.current() === 'background') return;
      processPressInFront(notifications, answer).catch(() => undefined);
    });
    return () => {
      runs.cancel();
      stopPlanning();
      stopListening();
    };
  }, [hasAlarms, store, ownerId]);
}
