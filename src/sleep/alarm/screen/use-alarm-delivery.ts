import { useState } from 'react';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useRuns } from '@/screen/use-runs';
import { useVisit } from '@/screen/use-visit';
import { type AlarmDeliveryStatus, readAlarmSilences } from '../alarm-delivery';
import { syncSleepAlarmNotifications } from '../alarm-schedule';
import type { SleepAlarm } from '../sleep-alarms';

export type PlanAlarms = (alarms: readonly SleepAlarm[]) => Promise<void>;

export type AlarmDelivery = ReturnType<typeof useAlarmDelivery>;

/**
 * Tells the phone when to ring, and what it says to that. No drawing comes between a press and the
 * phone: whoever turns an alarm on may look away in the same second.
 */
export function useAlarmDelivery() {
  const { session, tonight } = useApp();
  const { ownerId } = session;
  const [status, setStatus] = useState<AlarmDeliveryStatus | null>(null);
  const [plans, setPlans] = useState(0);
  const beginPlanning = useRuns();
  const plan: PlanAlarms = async (alarms) => {
    const signal = beginPlanning();
    const answer = await syncSleepAlarmNotifications(alarms, ownerId);
    if (signal.aborted) return;
    setStatus(answer);
    setPlans((count) => count + 1);
  };
  // A night that begins or ends changes them, and so does an alarm that is moved.
  const { data } = useAsyncData(
    () => readAlarmSilences(ownerId),
    [],
    [plans, tonight.night?.startedAt, tonight.saved, useVisit()],
  );
  return { status, plan, silences: data ?? {} };
}
