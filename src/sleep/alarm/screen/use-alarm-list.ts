import { dequal } from 'dequal';
import { useState } from 'react';
import { createLatestTask } from '@/platform/latest-task';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import { useLatestTask } from '@/screen/use-latest-task';
import { endAlarmSilence } from '../alarm-occurrence';
import { getSleepAlarms, type SleepAlarm, saveSleepAlarms } from '../sleep-alarms';
import type { PlanAlarms } from './use-alarm-delivery';

export type AlarmList = ReturnType<typeof useAlarmList>;

/** The owner's saved alarms. A change shows at once, whatever becomes of saving it. */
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
  const { error, reload } = useAsyncData(
    async () => {
      const signal = readings.start();
      // What could not be saved gets another try, rather than be forgotten.
      if (alarms && isUnsaved) await write(alarms);
      const stored = await getSleepAlarms(store, ownerId);
      // Whoever changed something meanwhile knows better.
      if (signal.aborted) return;
      setIsUnsaved(false);
      setAlarms((known) => (dequal(known, stored) ? known : stored));
      // The phone may allow now what it refused before.
      void plan(stored);
    },
    [],
    [focusCount],
  );

  const show = (next: SleepAlarm[], changedId: string): AbortSignal => {
    readings.cancel();
    const isOn = next.some(({ id, enabled }) => id === changedId && enabled);
    // It may have woken somebody this morning, and is to do so once more.
    if (isOn) endAlarmSilence(ownerId, changedId).catch(() => undefined);
    setAlarms(next);
    setIsUnsaved(false);
    void plan(next);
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
    /** Null until they are known. */
    alarms,
    trouble: isUnsaved ? ('not-saved' as const) : error ? ('not-read' as const) : null,
    tryAgain: reload,
    /** Shows the list only once it is saved. */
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
