import { dequal } from 'dequal';
import { useRef, useState } from 'react';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useVisit } from '@/screen/use-visit';
import { getSleepAlarms, type SleepAlarm, saveSleepAlarms } from '../sleep-alarms';
import type { PlanAlarms } from './use-alarm-delivery';

export type AlarmList = ReturnType<typeof useAlarmList>;

/** The owner's saved alarms. A change shows at once, whatever becomes of saving it. */
export function useAlarmList(plan: PlanAlarms) {
  const { store, session } = useApp();
  const { ownerId } = session;
  const visit = useVisit();
  const [alarms, setAlarms] = useState<SleepAlarm[] | null>(null);
  const [isUnsaved, setIsUnsaved] = useState(false);
  const changes = useRef(0);

  const { error, reload } = useAsyncData(
    async () => {
      const before = changes.current;
      // What could not be saved gets another try, rather than be forgotten.
      if (alarms && isUnsaved) await saveSleepAlarms(store, ownerId, alarms);
      const stored = await getSleepAlarms(store, ownerId);
      // Whoever changed something meanwhile knows better.
      if (changes.current !== before) return;
      setIsUnsaved(false);
      setAlarms((known) => (dequal(known, stored) ? known : stored));
      // The phone may allow now what it refused before.
      void plan(stored);
    },
    [],
    [visit],
  );

  const show = (next: SleepAlarm[]) => {
    changes.current += 1;
    setAlarms(next);
    setIsUnsaved(false);
    void plan(next);
  };
  const change = async (next: SleepAlarm[]) => {
    show(next);
    const made = changes.current;
    await saveSleepAlarms(store, ownerId, next).catch(() => {
      if (changes.current === made) setIsUnsaved(true);
    });
  };
  return {
    visit,
    /** Null until they are known. */
    alarms,
    trouble: isUnsaved ? ('not-saved' as const) : error ? ('not-read' as const) : null,
    tryAgain: reload,
    /** Shows the list only once it is saved. */
    async save(next: SleepAlarm[]) {
      await saveSleepAlarms(store, ownerId, next);
      show(next);
    },
    patch: (id: string, patch: Partial<SleepAlarm>) =>
      change((alarms ?? []).map((alarm) => (alarm.id === id ? { ...alarm, ...patch } : alarm))),
    remove: (id: string) => change((alarms ?? []).filter((alarm) => alarm.id !== id)),
  };
}
