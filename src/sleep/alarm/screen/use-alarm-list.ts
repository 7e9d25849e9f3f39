import { dequal } from 'dequal';
import { useState } from 'react';
import { createLatestTask } from '@/platform/latest-task';
import { logFailure } from '@/platform/log-failure';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import { useLatestTask } from '@/screen/use-latest-task';
import { restartAlarm } from '../alarm-occurrence';
import { mayPlan } from '../alarm-schedule';
import { beginsAnew } from '../next-alarm';
import { getSleepAlarms, type SleepAlarm, saveSleepAlarms } from '../sleep-alarms';
import type { PlanAlarms } from './use-alarm-delivery';

export type AlarmList = ReturnType<typeof useAlarmList>;

/** The owner's saved alarms. A change is shown at once, and stays when saving it fails. */
export function useAlarmList(plan: PlanAlarms) {
  const { store, session, tonight } = useApp();
  const { ownerId } = session;
  const focusCount = useFocusCount();
  const [alarms, setAlarms] = useState<SleepAlarm[] | null>(null);
  const [isUnsaved, setIsUnsaved] = useState(false);
  const [readings] = useState(createLatestTask);
  const beginChange = useLatestTask();

  const write = async (next: readonly SleepAlarm[]) => {
    await saveSleepAlarms(store, ownerId, next);
    void tonight.followSavedAlarms();
  };
  const { error } = useAsyncData(
    async () => {
      const signal = readings.start();
      // Saves a change again that failed before: reading the stored list would drop it.
      if (alarms && isUnsaved) await write(alarms);
      const stored = await getSleepAlarms(store, ownerId);
      // A change during the reading makes its result out of date.
      if (signal.aborted) return;
      setIsUnsaved(false);
      setAlarms((known) => (dequal(known, stored) ? known : stored));
      // A missing permission may have been granted since.
      if (mayPlan(store, stored)) void plan(stored);
    },
    [],
    { refreshOn: [focusCount] },
  );

  const show = (next: SleepAlarm[], changedId: string): AbortSignal => {
    readings.cancel();
    const isChanged = ({ id }: SleepAlarm) => id === changedId;
    const changed = next.find(isChanged);
    const restarted = changed && beginsAnew(alarms?.find(isChanged), changed) ? changed : null;
    setAlarms(next);
    setIsUnsaved(false);
    const planChange = async () => {
      await plan(next);
      if (restarted) await restartAlarm(ownerId, restarted);
    };
    planChange().catch(logFailure('ending the last ring of a changed alarm'));
    return beginChange();
  };
  const change = async (next: SleepAlarm[], changedId: string) => {
    const signal = show(next, changedId);
    await write(next).catch(() => {
      if (!signal.aborted) setIsUnsaved(true);
    });
  };
  return {
    focusCount,
    /** Null until they are read. */
    alarms,
    trouble: isUnsaved ? ('not-saved' as const) : error ? ('not-read' as const) : null,
    /** Shows the list after it is saved. Rejects if that fails. */
    async save(next: SleepAlarm[], changedId: string) {
      await write(next);
      show(next, changedId);
    },
    patch(id: string, patch: Partial<SleepAlarm>) {
      const patched = (alarm: SleepAlarm) => (alarm.id === id ? { ...alarm, ...patch } : alarm);
      return change((alarms ?? []).map(patched), id);
    },
    remove: (id: string) =>
      change(
        (alarms ?? []).filter((alarm) => alarm.id !== id),
        id,
      ),
  };
}
