import { useState } from 'react';
import { useApp } from '@/screen/use-app';
import { useLatestTask } from '@/screen/use-latest-task';
import type { AlarmDeliveryStatus } from '../alarm-delivery';
import { syncSleepAlarmNotifications } from '../alarm-schedule';
import type { SleepAlarm } from '../sleep-alarms';

export type PlanAlarms = (alarms: readonly SleepAlarm[]) => Promise<void>;

/**
 * Schedules the alarms on the phone, and keeps the resulting status. `plan` is called by the press
 * itself and not by an effect, since the application may be left before the next render.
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
