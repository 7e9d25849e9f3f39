import { useState } from 'react';
import { useApp } from '@/shell/use-app';
import { useAsyncData } from '@/shell/use-async-data';
import { useVisit } from '@/shell/use-visit';
import { getSleepAlarms, type SleepAlarm, saveSleepAlarms } from '@/sleep/alarm/sleep-alarms';

/** What was changed here since the list was read, which is known by its mark. */
type Change = { since?: symbol; alarms: SleepAlarm[]; failed: boolean };

export type AlarmList = ReturnType<typeof useAlarmList>;

/** The owner's saved alarms. A change shows at once, whatever becomes of saving it. */
export function useAlarmList() {
  const { store, session } = useApp();
  const { ownerId } = session;
  const visit = useVisit();
  const [change, setChange] = useState<Change | null>(null);

  const { data, error, reload } = useAsyncData(
    async () => {
      // What could not be saved gets another try, rather than be forgotten.
      if (change?.failed) {
        await saveSleepAlarms(store, ownerId, change.alarms);
        setChange({ ...change, failed: false });
      }
      return { alarms: await getSleepAlarms(store, ownerId), mark: Symbol('read') };
    },
    [],
    [visit],
  );
  const since = data?.mark;
  const latest = change && change.since === since ? change : null;
  const alarms = latest?.alarms ?? data?.alarms ?? null;

  const replace = async (next: SleepAlarm[]) => {
    const made = { since, alarms: next, failed: false };
    setChange(made);
    await saveSleepAlarms(store, ownerId, next).catch(() =>
      setChange((known) => (known === made ? { ...made, failed: true } : known)),
    );
  };
  return {
    visit,
    /** Null until they are known. */
    alarms,
    trouble: latest?.failed ? ('not-saved' as const) : error ? ('not-read' as const) : null,
    tryAgain: reload,
    /** Shows the list only once it is saved. */
    async save(next: SleepAlarm[]) {
      await saveSleepAlarms(store, ownerId, next);
      setChange({ since, alarms: next, failed: false });
    },
    patch: (id: string, patch: Partial<SleepAlarm>) =>
      replace((alarms ?? []).map((alarm) => (alarm.id === id ? { ...alarm, ...patch } : alarm))),
    remove: (id: string) => replace((alarms ?? []).filter((alarm) => alarm.id !== id)),
  };
}
