import { useState } from 'react';
import { useApp } from '@/screen/use-app';
import { useLatestTask } from '@/screen/use-latest-task';
import type { AlarmDeliveryStatus } from '../alarm-delivery';
import { syncSleepAlarmNotifications } from '../alarm-schedule';
import type { SleepAlarm } from '../sleep-alarms';

export type PlanAlarms = (alarms: readonly SleepAlarm[]) => Promise<void>;

/**
 * Tells the phone when to ring, and what it says to that. No drawing comes between a press and the
 * phone: whoever turns an alarm on may look away in the same second.
 */
export function useAlarmDelivery() {
  const { ownerId } = useApp().session;
  const [status, setStatus] = useState<AlarmDeliveryStatus | null>(null);
  const beginPlanning = useLatestTask();
  const plan: PlanAlarms = async (alarms) => {
    const signal = beginPlanning();
    const answer = await syncSleepAlarmNotifications(alarms, ownerId);
    if (!signal.aborted) setStatus(answer);
  };
  return { status, plan };
}
