import { useRef, useState } from 'react';
import { useApp } from '@/screen/use-app';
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
  const latest = useRef<readonly SleepAlarm[]>([]);
  const plan: PlanAlarms = async (alarms) => {
    latest.current = alarms;
    const answer = await syncSleepAlarmNotifications(alarms, ownerId);
    if (latest.current === alarms) setStatus(answer);
  };
  return { status, plan };
}
